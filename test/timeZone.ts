import { runInThisContext } from 'node:vm';

// Jest gives each test file a copy of the environment; only the real one moves the clock.
const realEnvironment: Record<string, string | undefined> = runInThisContext('process.env');

/** Runs the tests of the surrounding `describe` in a time zone. */
export function inTimeZone(zone: string): void {
  const usual = realEnvironment.TZ;
  beforeAll(() => {
    realEnvironment.TZ = zone;
  });
  afterAll(() => {
    if (usual === undefined) delete realEnvironment.TZ;
    else realEnvironment.TZ = usual;
  });
}
