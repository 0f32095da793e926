// Prints the app's classes as the bundler compiles them for Android. A process of its own: the compiler is native code.
process.env.NATIVEWIND_OS = 'android';

const { readFileSync } = require('node:fs');
const { cssToReactNativeRuntimeOptions } = require('nativewind/dist/metro/common');
const postcss = require('postcss');
const { cssToReactNativeRuntime } = require('react-native-css-interop/dist/css-to-rn');
const tailwind = require('tailwindcss');

postcss([tailwind()])
  .process(readFileSync('global.css', 'utf8'), { from: 'global.css' })
  .then(({ css }) => cssToReactNativeRuntime(css, { ...cssToReactNativeRuntimeOptions, inlineRem: 16 }))
  .then((styles) => process.stdout.write(JSON.stringify(styles)));
