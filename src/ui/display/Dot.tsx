import { View } from 'react-native';

export function Dot({ color, isHollow = false, size = 8 }: { color: string; isHollow?: boolean; size?: number }) {
  const paint = isHollow ? { borderWidth: 1.5, borderColor: color } : { backgroundColor: color };
  return <View style={{ width: size, height: size, borderRadius: size / 2, ...paint }} />;
}
