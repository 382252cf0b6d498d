import afterDetection from './afterDetection.js?raw';
import beforeDetection from './beforeDetection.js?raw';
import ruleKit from './ruleKit.js?raw';

/** The source of each rule definition file by its path in the package, in the order in which the files must run. */
export const definitionFiles: ReadonlyMap<string, string> = new Map([
  ['ClashRules/ruleKit.js', ruleKit],
  ['ClashRules/beforeDetection.js', beforeDetection],
  ['ClashRules/afterDetection.js', afterDetection],
]);
