import type { HostOptions } from '../host/createHost';
import type { DataRecord, FormDefinition } from '../src/forms/definitions';
import { FormBuilder, type FormContainer } from '../src/forms/FormBuilder';
import { installForms } from '../src/forms/install';
import { installLarkspur } from '../src/larkspur/install';
import { installFramework } from '../src/pyxclientfx/install';
import { ContainerView } from '../src/pyxclientfx/views/ContainerView';
import { installYarrowUi } from '../src/yarrowui/install';
import { rootView } from './screen';
import { startLayers } from './startLayers';

/** Long enough for the rows of a data structure to be filled. */
const SETTLING_TIME = 20;

/** Installs the forms and the layers below them. */
export function startForms(options?: HostOptions) {
  const host = startLayers([installFramework, installLarkspur, installYarrowUi, installForms], options);

  /** Prepares a form and loads a builder into a new screen. The host has not answered yet. */
  function loadForm(definition: FormDefinition, data?: DataRecord) {
    const form = host.forms.prepare(definition, data, 'item');
    rootView().RemoveAllViews();
    const container: FormContainer = new ContainerView();
    container.FitInView(rootView());
    container.LoadViewGroup(FormBuilder);
    return { form, container, builder: container.GetLoadedViewGroup() as FormBuilder };
  }

  /** Like `loadForm`, and waits until the form is filled. */
  async function showForm(definition: FormDefinition, data?: DataRecord) {
    const loaded = loadForm(definition, data);
    await host.settle(SETTLING_TIME);
    return loaded;
  }

  return { host, loadForm, showForm };
}
