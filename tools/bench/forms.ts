import { boundPage, checkbox, field, selectList, textField } from '../../host/assets/forms/parts';
import type { FormDefinition } from '../../src/forms/definitions';
import { startForms } from '../../test/startForms';
import { type Figure, timesOfAsync } from './support/figure';

const FEW = 100;
const MANY = 1000;
const ROUNDS = 15;

/** Building a form takes time in proportion to its controls, from the request until every control shows its value. */
export default async function measure(): Promise<Figure[]> {
  const { host, showForm } = startForms();
  host.bridge.isRecording = false;

  function buildingOf(count: number): () => Promise<void> {
    const definition = formOf(count);
    return async () => {
      const { container, builder } = await showForm(definition, { Subject: 'Pump' });
      if (builder.m_elementDic.size < count) throw new Error('The form is incomplete');
      container.UnloadLoadedViewGroup();
      await host.settle();
    };
  }

  const [few, many] = await timesOfAsync([buildingOf(FEW), buildingOf(MANY)], ROUNDS);
  const what = `building, filling and destroying a form of ${MANY} labelled controls`;
  return [{ what, value: many, unit: 'ms', beside: { what: `${FEW} labelled controls`, value: few }, aim: 12 }];
}

function formOf(count: number): FormDefinition {
  const kinds = [
    () => field('Subject', 'Subject', 50, textField()),
    () => field('Priority', 'Site:Issue.Priority', 50, selectList('@')),
    () => field('Due', 'DueDate', 50, textField()),
    () => field('Closed', 'Closed', 50, checkbox()),
  ];
  const fields = Array.from({ length: count }, (_, i) => {
    const { Control, ...box } = kinds[i % kinds.length]();
    return { ...box, ElementId: `Field${i}`, Control: { ...Control, ElementId: `Control${i}` } };
  });
  return { Form: boundPage({ '': 'Site:Issue' }, fields) };
}
