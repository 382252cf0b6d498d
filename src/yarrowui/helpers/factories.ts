import type { ConstructorOf } from '../../pyxclientfx/core/shared';
import type { View } from '../../pyxclientfx/views/View';

interface FactoryClasses {
  YarrowUiGridListView?: ConstructorOf<View>;
  YarrowUiTreeView?: ConstructorOf<View>;
  NodeView?: ConstructorOf<View>;
  PyxClientFxUiRichTextBoxView?: ConstructorOf<View>;
}

/** The classes that the factories create. They build on the library's core, so their installers fill these slots. */
export const factoryClasses: FactoryClasses = {};

function factoryOf(name: keyof FactoryClasses): (...args: unknown[]) => View {
  // biome-ignore lint/complexity/useArrowFunction: scripts may call a factory with `new`
  return function (...args) {
    const viewClass = factoryClasses[name];
    if (!viewClass) throw new Error(`${name} is not installed`);
    return new viewClass(...args);
  };
}

/** Each factory passes its arguments to the constructor of the class of the same name. */
export const factories = {
  YarrowUiGridListView: factoryOf('YarrowUiGridListView'),
  YarrowUiTreeView: Object.assign(factoryOf('YarrowUiTreeView'), { NodeView: factoryOf('NodeView') }),
  PyxClientFxUiRichTextBoxView: factoryOf('PyxClientFxUiRichTextBoxView'),
};
