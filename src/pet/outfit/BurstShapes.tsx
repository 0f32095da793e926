import { isOwnKey } from '@/base/guards';
import { Drawing, Form } from './drawing';
import { heart, oval, star } from './outlines';

const sparkle = (x: number, y: number, reach: number) => star([x, y], reach, 3 * Math.SQRT2);

const BURSTS = {
  fx_lotus_petals: [
    [oval([44, 58], 7, 12, -24), '#FDA4AF'],
    [oval([174, 54], 7, 12, 26), '#F472B6'],
    [oval([78, 30], 6, 10, 14), '#FB7185'],
    [oval([142, 28], 6, 10, -18), '#FBCFE8'],
  ],
  fx_golden_sparkles: [
    [sparkle(42, 56, 10), '#F59E0B'],
    [sparkle(176, 50, 11), '#F59E0B'],
    [sparkle(75, 28, 8), '#F59E0B'],
    [sparkle(148, 30, 9), '#F59E0B'],
  ],
  fx_floating_hearts: [
    [heart([42, 65]), '#EC4899'],
    [heart([175, 58]), '#F43F5E'],
    [heart([64, 34]), '#FB7185'],
    [heart([146, 36]), '#F472B6'],
  ],
  fx_prism_aurora: [
    [oval([42, 52], 7), '#A855F7'],
    [oval([176, 48], 7), '#EC4899'],
    [oval([76, 28], 6), '#38BDF8'],
    [oval([144, 26], 6), '#FBBF24'],
    [oval([110, 18], 5), '#34D399'],
  ],
} satisfies Record<string, [outline: string, color: string][]>;

/** The shapes of an effect, at rest around her head. */
export function BurstShapes({ effectId }: { effectId?: string }) {
  const id = effectId || 'fx_lotus_petals';
  if (!isOwnKey(BURSTS, id)) return null;
  return (
    <Drawing width={220} height={220}>
      {BURSTS[id].map(([outline, color]) => (
        <Form key={outline} d={outline} color={color} line={color} fine />
      ))}
    </Drawing>
  );
}
