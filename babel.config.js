module.exports = (api) => {
  const isTest = api.env('test');
  return {
    presets: [
      // Jest would get the code of an older engine, which is slower and not what the phone runs.
      ['babel-preset-expo', { jsxImportSource: 'nativewind', unstable_transformProfile: 'hermes-stable' }],
      'nativewind/babel',
    ],
    plugins: [
      './scripts/babel/importSingleIcons.js',
      // Jest runs CommonJS, where a lazy `import()` has to become a `require`.
      ...(isTest ? ['@babel/plugin-transform-dynamic-import'] : []),
    ],
  };
};
