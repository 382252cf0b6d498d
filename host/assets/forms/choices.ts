import { hostTexts } from '../../language/texts';

/** What the user reads of the values that forms offer. The stored values are the same in any language. */
const choiceTexts: Record<string, string> = hostTexts('Host.Choices', {
  Open: 'Open',
  Accepted: 'Accepted',
  'Follow Up': 'Follow Up',
  Resolved: 'Resolved',
  Low: 'Low',
  Normal: 'Normal',
  High: 'High',
  Urgent: 'Urgent',
  Piping: 'Piping',
  Mechanical: 'Mechanical',
  Electrical: 'Electrical',
  Instrumentation: 'Instrumentation',
  Structural: 'Structural',
  Architectural: 'Architectural',
  'Cooling water': 'Cooling water',
  'Fire water': 'Fire water',
  'Instrument air': 'Instrument air',
  'Process feed': 'Process feed',
  Steam: 'Steam',
  Condensate: 'Condensate',
  Pumps: 'Pumps',
  'Heat exchangers': 'Heat exchangers',
  'Tanks and vessels': 'Tanks and vessels',
  Ventilation: 'Ventilation',
  'Power distribution': 'Power distribution',
  Lighting: 'Lighting',
  Earthing: 'Earthing',
  'Cable trays': 'Cable trays',
  'Field instruments': 'Field instruments',
  'Control valves': 'Control valves',
  'Gas detection': 'Gas detection',
  Steelwork: 'Steelwork',
  Foundations: 'Foundations',
  'Platforms and stairs': 'Platforms and stairs',
  'Doors and windows': 'Doors and windows',
  'Walls and ceilings': 'Walls and ceilings',
  Roof: 'Roof',
  Floors: 'Floors',
});

/** Returns a choice that shows its value in the user's language. */
export function choice(Value: string): { Value: string; DisplayLabel: string } {
  return { Value, DisplayLabel: choiceTexts[Value] ?? Value };
}
