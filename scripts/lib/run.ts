import { type ChildProcess, spawn } from 'node:child_process';
import { constants, setPriority } from 'node:os';

/** npm passes a SIGTERM only to this shell, which then ends without a word to us. */
const SHELL = process.ppid;

type Environment = Record<string, string>;

export type Outcome = { exitCode: number; output: string };

type RunOptions = {
  env?: Environment;
  /** Takes only the processor time that others leave. */
  isPatient?: boolean;
};

/** Runs a command line to its end and collects what it prints. */
export function run(command: string, { env, isPatient }: RunOptions = {}): Promise<Outcome> {
  const child = spawn(command, { shell: true, env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'pipe'] });
  if (isPatient && child.pid) setPriority(child.pid, constants.priority.PRIORITY_BELOW_NORMAL);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => {
      output += text;
    });
  }
  return new Promise((resolve) => child.on('close', (code) => resolve({ exitCode: code ?? 1, output })));
}

/** Starts Node programs on this terminal. All of them end when one does, when this process is told to, or with npm. */
export function runTogether(programs: { args: string[]; env?: Environment }[]): void {
  const children: ChildProcess[] = programs.map(({ args, env }) =>
    spawn(process.execPath, args, { env: { ...process.env, ...env }, stdio: 'inherit' }),
  );
  const stopAll = () => {
    for (const child of children) child.kill();
  };
  for (const child of children) {
    child.on('exit', (code) => {
      process.exitCode ??= code ?? 0;
      stopAll();
    });
  }
  process.on('SIGINT', stopAll).on('SIGTERM', stopAll);
  setInterval(() => process.ppid === SHELL || stopAll(), 1000).unref();
}

/** Runs a script's body and turns a failure into its message, without a stack. */
export function main(body: () => Promise<void>): void {
  body().catch((error) => {
    console.error(error instanceof Error ? error.message : error);
    process.exit(1);
  });
}
