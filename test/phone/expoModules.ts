/*
 * Builds the `expo` object from the definitions read out of the packages' Kotlin. Functions become
 * callables of the bridge that carry a check of their arguments, properties become getters that
 * ask the bridge, and Kotlin classes become script classes. A module is built when the script
 * first reads it, and stays the same object from then on.
 */
import type { Bridge, NativeFunction } from './bridge';
import { type KotlinClass, type KotlinModule, readKotlinModules } from './kotlin';
import { refusalOf } from './kotlinTypes';

type Listener = (event: unknown) => void;

class EventEmitter {
  listeners: { name: string; listener: Listener }[] = [];

  addListener(name: string, listener: Listener) {
    const entry = { name, listener };
    this.listeners.push(entry);
    return {
      remove: () => {
        // Makes a new list instead of changing the old one, so an `emit` under way skips nobody.
        // Comparing entries, not listeners, removes one registration even if the same function was
        // added twice.
        this.listeners = this.listeners.filter((one) => one !== entry);
      },
    };
  }

  emit(name: string, event: unknown) {
    for (const one of this.listeners) if (one.name === name) one.listener(event);
  }
}

class SharedObject extends EventEmitter {
  release() {}
}

/** No release has them. */
const DEVELOPMENT_ONLY = /^ExpoDev/;

/**
 * Read once, when this code is loaded, and shared by all the objects that `createExpo` makes.
 */
const MODULES = readKotlinModules().filter(({ name }) => !DEVELOPMENT_ONLY.test(name));

/** `globalThis.expo`, as Expo's native core installs it, with the modules of the installed packages. */
export function createExpo({ read, callable }: Bridge) {
  /** `statics` is a class, whose own functions need no object. */
  function addMembers(
    target: object,
    path: string,
    definition: KotlinClass,
    { source }: KotlinModule,
    statics: object = target,
  ) {
    // Undefined for a module's own path, such as `Module`; for `Module.Thing` it is `Thing`.
    const owner = path.split('.')[1];
    for (const [name, { isAsync, isStatic, parameters }] of Object.entries(definition.functions)) {
      const native: NativeFunction = {
        isAsync,
        takesOwner: owner !== undefined && parameters[0]?.type === owner,
        refusalOf: (given) => refusalOf(parameters, given, source),
      };
      Object.assign(isStatic ? statics : target, { [name]: callable(`${path}.${name}`, native) });
    }
    for (const name of definition.properties) {
      // A plain function, not an arrow, because `this` must be the object whose property is read:
      // the getters of a class sit on its prototype.
      const get = function (this: object) {
        return read(`${path}.${name}`, this);
      };
      Object.defineProperty(target, name, { get, configurable: true });
    }
  }

  function createClass(path: string, definition: KotlinClass, module: KotlinModule) {
    const construct = callable(`${path}.constructor`, {
      isAsync: false,
      refusalOf: (given) => refusalOf(definition.constructorParameters, given, module.source),
    });
    const made = class extends SharedObject {
      /** Kept for the answers, as `this.given`. */
      given: unknown[];
      constructor(...given: unknown[]) {
        super();
        // Runs before `given` is set, so if it throws, no object comes out, and its answer can't
        // read `this.given` yet.
        construct.call(this, ...given);
        this.given = given;
      }
    };
    addMembers(made.prototype, path, definition, module, made);
    return made;
  }

  function load(module: KotlinModule) {
    const loaded = Object.assign(new EventEmitter(), { __expo_module_name__: module.name });
    addMembers(loaded, module.name, module, module);
    for (const [name, definition] of Object.entries(module.classes)) {
      Object.assign(loaded, { [name]: createClass(`${module.name}.${name}`, definition, module) });
    }
    return loaded;
  }

  const modules: Record<string, EventEmitter> = {};
  for (const module of MODULES) {
    const get = () => {
      const value = load(module);
      // Replaces the getter with the finished module, which `configurable` below allows. Loading
      // again at each read would lose the listeners added so far.
      Object.defineProperty(modules, module.name, { value });
      return value;
    };
    Object.defineProperty(modules, module.name, { get, configurable: true });
  }
  return { modules, EventEmitter, NativeModule: EventEmitter, SharedObject, SharedRef: SharedObject };
}
