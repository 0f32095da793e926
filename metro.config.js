const { getDefaultConfig } = require('expo/metro-config');
const { withNativeWind } = require('nativewind/metro');

const config = getDefaultConfig(__dirname);

// In a development build "x.dev.ts" takes the place of "x.ts", so a release holds no trace of the tools.
if (process.env.WORKBENCH) config.resolver.sourceExts.unshift('dev.ts');

// The yardstick of the start-up benchmark: the same stack with nothing on it.
if (process.env.EMPTY_APP) {
  config.resolver.resolveRequest = (context, name, platform) =>
    context.resolveRequest(
      context,
      /^@\/shell\/(App|warmUp)$/.test(name) ? './scripts/bench/EmptyApp' : name,
      platform,
    );
}

// A module runs when it is first used, not when it is imported: the start pays only for what it shows.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

config.resolver.blockList = [config.resolver.blockList, /[\\/]\.(screens|data)[\\/]/].flat();

// NativeWind's default of 14 would make every size on Android an eighth smaller than in the browser.
module.exports = withNativeWind(config, { input: './global.css', inlineRem: 16 });
