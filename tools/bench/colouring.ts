import { Coloring } from '../../host/engine/colorcoding/Coloring';
import { distinctColors } from '../../host/engine/colorcoding/distinctColors';
import type { ModelScene } from '../../host/page/viewport/ModelScene';
import { inNumberRange } from '../../src/app/colorcoding/data/conditions';
import { DataVizData, DataVizRuleDefinition } from '../../src/app/colorcoding/data/DataVizData';
import { setRuleColor } from '../../src/app/colorcoding/data/rules';
import { countDrawCalls, openPlant } from './support/drawnPlant';
import { type Figure, timesOfAsync } from './support/figure';

const RULE_COUNT = 20;

/** Colouring must grow no faster than the model, and must not split the picture into a part for each colour. */
export default async function measure(): Promise<Figure[]> {
  const [large, small] = [await openPlant(50_000), await openPlant(5_000)];
  const plainCalls = countDrawCalls(large);
  const [inLarge, inSmall] = await timesOfAsync([large, small].map(colouring), 15);
  return [
    {
      what: `colouring 50,000 elements by ${RULE_COUNT} rules, from the model's file to the data for the graphics card`,
      value: inLarge,
      unit: 'ms',
      beside: { what: '5,000', value: inSmall },
      aim: 12,
    },
    {
      what: 'draw calls for 50,000 coloured elements',
      value: countDrawCalls(large),
      unit: 'calls',
      beside: { what: 'those of the plain picture', value: plainCalls },
      aim: 2,
    },
  ];
}

/** One rule for each metre of length, in every class. */
function colouring({ view: { scene } }: ModelScene): () => Promise<void> {
  const DataViz = new DataVizData();
  DataViz.PersistedData.Rules = distinctColors(RULE_COUNT).map((color, metres) => {
    const rule = new DataVizRuleDefinition();
    const QueryCriteria = inNumberRange('Length', metres, metres + 1);
    rule.CriteriaSet = scene.model
      .classes()
      .map(({ schema, name }) => ({ Schema: schema, Class: name, QueryCriteria }));
    setRuleColor(rule, color);
    return rule;
  });
  const coloring = new Coloring(scene, async () => {});
  return async () => {
    const counts = await coloring.show({ DataViz, ActivateRequest: true, DisplayBackgroundElements: true });
    const total = counts?.reduce((sum, count) => sum + count) ?? 0;
    if (total < scene.model.elementCount / 2) throw new Error('The rules match too few elements');
  };
}
