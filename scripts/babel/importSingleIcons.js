const { readFileSync } = require('node:fs');
const path = require('node:path');

const PACKAGE = 'lucide-react-native';

/** Every exported name of the icon set, aliases included, with the file that draws it. */
function readIconFiles() {
  const index = path.join(path.dirname(require.resolve(PACKAGE)), '..', 'esm', `${PACKAGE}.mjs`);
  const lines = readFileSync(index, 'utf8').matchAll(/export \{(.+)\} from '\.\/icons\/(.+)\.mjs'/g);
  return new Map([...lines].flatMap(([, names, file]) => names.match(/(?<=as )\w+/g).map((name) => [name, file])));
}

/** Metro doesn't shake trees: without this, one icon imported by name would bring the whole set into the app. */
module.exports = ({ types }) => {
  const iconFiles = readIconFiles();
  return {
    visitor: {
      ImportDeclaration(declaration) {
        const { source, specifiers, importKind } = declaration.node;
        if (source.value !== PACKAGE || importKind === 'type') return;
        const values = specifiers.filter((specifier) => specifier.importKind !== 'type');
        const singleImports = values.map(({ imported, local }) => {
          const file = iconFiles.get(imported?.name);
          if (!file) throw declaration.buildCodeFrameError(`${local.name} is no icon of ${PACKAGE}.`);
          const from = types.stringLiteral(`${PACKAGE}/icons/${file}`);
          return types.importDeclaration([types.importDefaultSpecifier(local)], from);
        });
        declaration.replaceWithMultiple(singleImports);
      },
    },
  };
};
