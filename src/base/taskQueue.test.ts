/*
 * Checks the queue with a slow task that fails and a quick one behind it.
 */
import { createTaskQueue } from './taskQueue';

it('starts each task when the one before has ended, also after a failure', async () => {
  const enqueue = createTaskQueue();
  const steps: string[] = [];
  const failing = enqueue(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    steps.push('slow');
    throw new Error('disk full');
  });
  // Queued while the first task still waits: without the queue, 'quick' would be pushed first.
  const next = enqueue(() => steps.push('quick'));

  await expect(failing).rejects.toThrow('disk full');
  await next;
  expect(steps).toEqual(['slow', 'quick']);
});
