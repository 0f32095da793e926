import { AsyncLocalStorage } from 'node:async_hooks';

export type Connection = {
  query<Row>(text: string, values: unknown[]): Promise<Row[]>;
  script(text: string): Promise<void>;
};

/** A PostgreSQL, embedded or not. Both kinds give `bigint` as a number and `date` as its text. */
export type Engine = Connection & {
  transaction<Result>(work: (connection: Connection) => Promise<Result>): Promise<Result>;
  close(): Promise<void>;
};

export type Database = ReturnType<typeof createDatabase>;

/**
 * Statements are tagged templates, whose values always travel as parameters and never as SQL:
 *
 *     await db.first<Account>`SELECT * FROM accounts WHERE email = ${email}`
 *
 * Give a `jsonb` value as `${JSON.stringify(value)}`; it comes back parsed.
 */
export function createDatabase(engine: Engine) {
  const openTransaction = new AsyncLocalStorage<Connection>();
  const connection = () => openTransaction.getStore() ?? engine;

  function rows<Row>(parts: TemplateStringsArray, ...values: unknown[]): Promise<Row[]> {
    const text = parts.reduce((sql, part, index) => `${sql}$${index}${part}`);
    return connection().query<Row>(text, values);
  }

  return {
    rows,

    async first<Row>(parts: TemplateStringsArray, ...values: unknown[]): Promise<Row | undefined> {
      return (await rows<Row>(parts, ...values))[0];
    },

    /** For a statement that always gives a row, such as `INSERT … RETURNING` or a count. */
    async one<Row>(parts: TemplateStringsArray, ...values: unknown[]): Promise<Row> {
      const [row] = await rows<Row>(parts, ...values);
      if (!row) throw new Error('The statement gave no row.');
      return row;
    },

    async run(parts: TemplateStringsArray, ...values: unknown[]): Promise<void> {
      await rows(parts, ...values);
    },

    /** Several statements of our own, without parameters. */
    script: (text: string) => connection().script(text),

    /**
     * Every statement that `work` runs, through whichever service, is kept only if `work` succeeds.
     * A transaction inside another joins it. Others may run at the same time, so lock a row that
     * you read in order to change it (`SELECT … FOR UPDATE`).
     */
    transaction<Result>(work: () => Promise<Result>): Promise<Result> {
      if (openTransaction.getStore()) return work();
      return engine.transaction((opened) => openTransaction.run(opened, work));
    },

    close: () => engine.close(),
  };
}
