import { View } from 'react-native';

type SwatchesProps = { fills: readonly string[]; ringColor: string; size?: number };

export function Swatches({ fills, ringColor, size = 14 }: SwatchesProps) {
  const look = { width: size, height: size, borderColor: ringColor };
  return (
    <View className="flex-row" style={{ gap: size / 3.5 }}>
      {fills.map((backgroundColor, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a theme may use one colour twice
        <View key={place} className="rounded-full border" style={[look, { backgroundColor }]} />
      ))}
    </View>
  );
}
