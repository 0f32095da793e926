import { once } from 'node:events';
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { ignoreFailure } from '@/base/failures';

function addressOf(databaseUrl: string) {
  const { hostname, port, searchParams } = new URL(databaseUrl);
  const folder = searchParams.get('host');
  return folder ? { path: `${folder}/.s.PGSQL.${port || 5432}` } : { host: hostname, port: Number(port || 5432) };
}

/** The only way to a PostgreSQL, for a server that is given `url`. It can fall silent, as a lost route does. */
export async function openDatabaseGate(databaseUrl: string) {
  const lines = new Set<Socket>();
  let isSilent = false;

  const gate = createServer((caller) => {
    lines.add(caller.on('error', ignoreFailure));
    if (isSilent) return void caller.resume();
    const database = connect(addressOf(databaseUrl));
    lines.add(database.on('error', ignoreFailure));
    caller.pipe(database).pipe(caller);
  });
  await once(gate.listen(0, '127.0.0.1'), 'listening');

  const url = new URL(databaseUrl);
  url.hostname = '127.0.0.1';
  url.port = String((gate.address() as AddressInfo).port);
  url.searchParams.delete('host');

  return {
    url: url.href,

    /** Nothing arrives any more and nothing is closed, for good on the lines that are open now. */
    fallSilent() {
      isSilent = true;
      for (const line of lines) line.unpipe().resume();
    },

    /** New lines get through again. */
    speak() {
      isSilent = false;
    },

    close() {
      for (const line of lines) line.destroy();
      gate.close();
    },
  };
}
