import { useState } from 'react';
import { Image, type ImageSourcePropType, View, type ViewProps } from 'react-native';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { Text, type TextProps } from '../text/Text';

type AvatarProps = ViewProps & {
  source?: ImageSourcePropType | null;
  /** Initials or an emoji, shown without a picture and when it can't be loaded. */
  fallback: string;
  fallbackProps?: TextProps;
  size?: number;
  tone?: Tone;
};

/** A round portrait. Its children are laid over it uncut, for a dot on its edge. */
export function Avatar({
  source,
  fallback,
  fallbackProps,
  size = 44,
  tone,
  className,
  style,
  children,
  ...rest
}: AvatarProps) {
  const { soft, border, text } = useTone(tone);
  const [brokenPicture, setBrokenPicture] = useState<string>();
  const picture = JSON.stringify(source);

  return (
    <View
      {...rest}
      className={cn('items-center justify-center rounded-full border', className)}
      style={[{ width: size, height: size, backgroundColor: soft, borderColor: border }, style]}
    >
      {source && picture !== brokenPicture ? (
        <Image
          source={source}
          style={{ width: '100%', height: '100%', borderRadius: size / 2 }}
          onError={() => setBrokenPicture(picture)}
        />
      ) : (
        <Text
          bold
          allowFontScaling={false}
          style={{ color: text, fontSize: size * 0.36, lineHeight: size * 0.54 }}
          {...fallbackProps}
        >
          {fallback}
        </Text>
      )}
      {children}
    </View>
  );
}
