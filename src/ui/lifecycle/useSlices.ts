import { useEffect, useState } from 'react';

/** A long list inside a page, growing by one slice each frame, so that no tap waits for all of its rows. */
export function useSlices<Item>(items: readonly Item[], sliceSize: number): Item[] {
  const [drawn, setDrawn] = useState(sliceSize);
  const needed = Math.max(items.length, sliceSize);
  if (drawn > needed) setDrawn(needed);

  useEffect(() => {
    if (drawn >= needed) return;
    const frame = requestAnimationFrame(() => setDrawn(drawn + sliceSize));
    return () => cancelAnimationFrame(frame);
  }, [drawn, needed, sliceSize]);

  return items.slice(0, drawn);
}
