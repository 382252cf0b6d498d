/*
 * Builds two colour schemes for a plant model, each a list of rules that pair a colour with a
 * query. The status rules carry their own criteria for the classes that the caller passes in. The
 * pressure rules hold only a query and share one schema and class list, so the caller's classes do
 * not affect them.
 */
import type { DataVizRuleDefinition } from '../../src/app/colorcoding/data/DataVizData';
import type { Visualization } from '../engine/colorcoding/Visualizations';
import { searchTexts } from '../engine/search/strings';

const SCHEMA = 'ProcessPlant';
const PIPING = ['Pipe', 'Elbow', 'Flange', 'GateValve'];

function rule(Name: string, color: number): DataVizRuleDefinition {
  // Splits a 0xRRGGBB number: 0xf2b822 gives red 0xf2 = 242, green 0xb8 = 184 and blue 0x22 = 34.
  // Red is not masked, so the colour must fit in 24 bits.
  return { Name, ColorRed: color >> 16, ColorGreen: (color >> 8) & 0xff, ColorBlue: color & 0xff, IsDisplayed: true };
}

function statusRule(status: string, color: number, classes: string[]): DataVizRuleDefinition {
  // The status serves as the rule's label and as the quoted value, so it must equal the property's
  // text and contain no apostrophe.
  const QueryCriteria = `Status = '${status}'`;
  // Two classes give two criteria with the same query; an empty list gives an empty set.
  return { ...rule(status, color), CriteriaSet: classes.map((Class) => ({ Schema: SCHEMA, Class, QueryCriteria })) };
}

/** The visualizations that come with the sample plant, for a model with these classes. */
export function plantVisualizations(classes: string[]): Visualization[] {
  // The pressure ranges meet without gap or overlap: 16 and 25 both fall under the middle rule.
  return [
    {
      guid: 'sample-status',
      Name: 'Construction Status',
      Category: searchTexts.allClasses,
      IsShared: true,
      FileData: {
        Rules: [
          statusRule('Ordered', 0xd9483b, classes),
          statusRule('Delivered', 0xf2b822, classes),
          statusRule('Installed', 0x4caf72, classes),
        ],
      },
    },
    {
      guid: 'sample-pressure',
      Name: 'Design Pressure',
      Category: 'Piping',
      IsShared: true,
      // A file of the older generation.
      FileData: {
        QuerySchema: SCHEMA,
        QueryClasses: PIPING,
        Rules: [
          { ...rule('Below 16 bar', 0x2c7bd6), QueryCriteria: 'DesignPressure < 16' },
          { ...rule('16 to 25 bar', 0xf2a01f), QueryCriteria: 'DesignPressure >= 16 AND DesignPressure <= 25' },
          { ...rule('Above 25 bar', 0xc10020), QueryCriteria: 'DesignPressure > 25' },
        ],
      },
    },
  ];
}
