module.exports = (api) => {
  const isTest = api.env('test');
  return {
    presets: [['babel-preset-expo', { jsxImportSource: 'nativewind' }], 'nativewind/babel'],
    plugins: [
      './scripts/babel/importSingleIcons.js',
      // Jest runs CommonJS, where a lazy `import()` has to become a `require`.
      ...(isTest ? ['@babel/plugin-transform-dynamic-import'] : []),
    ],
  };
};
