import { type FunctionComponent, use } from 'react';
import { jsx } from 'react/jsx-runtime';
import { Pressable, type PressableProps, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import 'react-native-css-interop/dist/runtime/components';
import { interopComponents } from 'react-native-css-interop/dist/runtime/native/api';
import { resolveValue } from 'react-native-css-interop/dist/runtime/native/resolve-value';
import { getStyle, VariableContext } from 'react-native-css-interop/dist/runtime/native/styles';
import type { StyleRule } from 'react-native-css-interop/dist/types';

// On a phone NativeWind puts a component around each view, which works out the styles of its classes anew. But nearly
// all classes mean the same wherever they stand in a theme. Here that is found once, and the component saved. Whatever
// depends on more than the theme and her finger, such as "focus:" or an animation, is left to NativeWind.

type Variables = object;
type Look = { resting: ViewStyle; pressed?: ViewStyle };
type ClassedProps = { className?: string; style?: StyleProp<ViewStyle> };

const looksOfThemes = new WeakMap<Variables, Map<string, Look | null>>();

const isForPressed = ({ pseudoClasses }: StyleRule) => pseudoClasses !== undefined;

function isSimple({ s, d = [], attrs = [], pseudoClasses = {}, ...conditions }: StyleRule): boolean {
  return (
    Object.keys(conditions).length + attrs.length === 0 &&
    Object.keys(pseudoClasses).every((name) => name === 'active') &&
    d.every(([, property, isLate]) => !isLate && !Array.isArray(property))
  );
}

function styleOf(rules: StyleRule[], variables: Variables): ViewStyle {
  const style: Record<string, unknown> = {};
  for (const [value, property] of rules.flatMap(({ d = [] }) => d)) {
    if (typeof property !== 'string') Object.assign(style, value);
    else
      style[property] = resolveValue({} as never, { variables } as never, { guards: [] } as never, value as never, {});
  }
  return style;
}

function findLook(className: string, variables: Variables): Look | null {
  const sets = className.split(/\s+/).flatMap((name) => getStyle(name) ?? []);
  const rules = sets.flatMap(({ n = [] }) => n);
  if (sets.some(({ i }) => i) || !rules.every(isSimple)) return null;
  const [order, weight] = [0, 1];
  rules.sort(
    ({ s: one }, { s: other }) =>
      Number(one[weight]) - Number(other[weight]) || Number(one[order]) - Number(other[order]),
  );
  const resting = styleOf(
    rules.filter((rule) => !isForPressed(rule)),
    variables,
  );
  return { resting, pressed: rules.some(isForPressed) ? styleOf(rules, variables) : undefined };
}

/** Null for what is left to NativeWind. */
function lookOf(className: string, variables: Variables): Look | null {
  const looks = looksOfThemes.get(variables) ?? new Map<string, Look | null>();
  looksOfThemes.set(variables, looks);
  const known = looks.get(className);
  if (known !== undefined) return known;
  const look = findLook(className, variables);
  looks.set(className, look);
  return look;
}

type Classed = FunctionComponent<ClassedProps>;

const nativeWindOf = (base: unknown) => interopComponents.get(base as never) as unknown as Classed;
const replace = (base: unknown, by: Classed) => void interopComponents.set(base as never, by as never);

/** `View` and `Text` are plain functions, so they are called instead of being mounted as one component more. */
function classed(base: unknown): Classed {
  const draw = base as Classed;
  const NativeWind = nativeWindOf(base);
  return ({ className, ...props }) => {
    'use no memo';
    const variables = use(VariableContext);
    if (!className) return draw(props);
    const look = lookOf(className, variables);
    if (!look || look.pressed) return jsx(NativeWind, { className, ...props });
    return draw({ ...props, style: props.style ? [look.resting, props.style] : look.resting });
  };
}

const NativeWindPressable = nativeWindOf(Pressable);

function ClassedPressable({ className = '', style, ...props }: ClassedProps) {
  const look = lookOf(className, use(VariableContext));
  if (!look) return jsx(NativeWindPressable, { className, style, ...props });
  const { resting, pressed } = look;
  const styleFor: PressableProps['style'] = (state) => [state.pressed ? pressed : resting, style];
  return jsx(Pressable, { ...props, style: pressed ? styleFor : [resting, style] });
}

replace(View, classed(View));
replace(Text, classed(Text));
replace(Pressable, ClassedPressable);
