import { LOGW } from '../../pyxclientfx/core/log';
import { Promise } from '../../pyxclientfx/core/Promise';
import { idBinding } from '../core/ids';
import type { ColumnValue, InstanceId } from '../core/messages';
import { Utilities } from '../core/Utilities';
import type { ClassInfo, ClassInfoMap, PropertyInfo, RelatedItemsDisplay } from './messages';
import { primitiveToString, stringToPrimitive } from './primitiveValues';
import { findRuleDefinition, readRuleDefinitions } from './ruleDefinitions';
import { createParameterLink, describeRule } from './ruleDescription';
import { entryOf, type StoredRule } from './ruleRecords';
import type { RuleParameters } from './values';

const MOST_RULES = 250;
const RULES_OF_JOB =
  'SELECT Rule.QxInstanceId, Rule.summary, Rule.isActive, Rule.parameters, Rule.definition FROM clash.Rule ' +
  'JOIN clash.Job USING clash.JobHasRules WHERE Job.QxInstanceId=:jobId ORDER BY Rule.priority DESC';

/** A relationship path is a root token and then one token for each step, joined by "."; their parts are joined by ":". */
const ROOT_PARTS = 2;
const STEP_PARTS = 5;
const REVERSE = '1';

/** What the rule screens share: the definitions, a job's stored rules, and the open model's classes with their labels. */
export class RuleUiHelper {
  static relatedItemsDisplayCache: RelatedItemsDisplay | null = null;
  private static s_clearCount = 0;

  static ReadRuleDefinitions = readRuleDefinitions;
  static GenerateRuleDescriptionForDisplay = describeRule;
  public static _CreateLinkToSendJson = createParameterLink;
  static StringToPrimitiveType = stringToPrimitive;
  static PrimitiveTypeToString = primitiveToString;

  /** Resolves with a job's rules of one category, highest priority first. Rules without a definition are left out. */
  static ReadRules(jobId: InstanceId, category: string): Promise<StoredRule[]> {
    return RuleUiHelper.ReadRuleDefinitions()
      .Then(() => RuleUiHelper.SetupRelatedItemsDisplayCache())
      .Then(() => Utilities.ExecuteQxSql(RULES_OF_JOB, [idBinding('jobId', jobId)], MOST_RULES))
      .Then((reply) => (reply?.rows ?? []).flatMap((row) => ruleFromRow(row, category) ?? []));
  }

  static UpdateRuleActive(ruleId: InstanceId, isActive: boolean): Promise<unknown> {
    return Utilities.RequestApplicationQuery('ClashDetection.Message.UpdateClashRule', { ruleId, rule: { isActive } });
  }

  /** Fetches the open model's classes unless they are cached. */
  static SetupRelatedItemsDisplayCache(): Promise<void> {
    if (RuleUiHelper.relatedItemsDisplayCache) return Promise.Resolve();
    const clearCount = RuleUiHelper.s_clearCount;
    const request = { SchemaName: 'pyx', ClassName: 'SpatialElement' };
    return Utilities.RequestApplicationQuery('ClashDetection.Message.QueryRelatedItemsDisplay', request).Then(
      (data) => {
        // After a clear, the reply may describe the model that was open before.
        if (clearCount !== RuleUiHelper.s_clearCount) return RuleUiHelper.SetupRelatedItemsDisplayCache();
        RuleUiHelper.relatedItemsDisplayCache = data;
      },
    );
  }

  static ClearRelatedItemsDisplayCache(): void {
    RuleUiHelper.relatedItemsDisplayCache = null;
    RuleUiHelper.s_clearCount++;
  }

  static GetClassDisplayLabel(classKey: string): string | undefined {
    return entryOf(cachedClasses(), classKey)?.DisplayLabel;
  }

  /** Finds inherited properties too. */
  static GetPropertyDisplayLabel(classKey: string, propertyName: string): string | undefined {
    const classes: ClassInfo[] = [];
    RuleUiHelper.GatherBaseClasses(classes, entryOf(cachedClasses(), classKey), cachedClasses());
    return firstLabelOf(classes, propertyName);
  }

  /** Returns the label of the first property of this name in any class. */
  static SearchPropertyDisplayLabel(propertyName: string): string | undefined {
    return firstLabelOf(Object.values(cachedClasses()), propertyName);
  }

  /** Appends a class and its ancestors to the list, depth first, each once. */
  public static GatherBaseClasses(list: ClassInfo[], classInfo: ClassInfo | undefined, classMap: ClassInfoMap): void {
    if (!classInfo || list.includes(classInfo)) return;
    list.push(classInfo);
    for (const key of classInfo.BaseClassKeys ?? [])
      RuleUiHelper.GatherBaseClasses(list, entryOf(classMap, key), classMap);
  }

  /** Returns the properties of a class and of its ancestors. A property that two of them declare is listed twice. */
  static GetProperties(classInfo: ClassInfo | undefined, classMap: ClassInfoMap): PropertyInfo[] {
    const classes: ClassInfo[] = [];
    RuleUiHelper.GatherBaseClasses(classes, classInfo, classMap);
    return classes.flatMap((each) => Object.values(each.Properties ?? {}));
  }

  /** Returns text such as "Element-LevelHasElements(Rev)-Level". A malformed path is returned as it is. */
  static ConvertRelationshipPathToDisplayString(path: string | null | undefined): string {
    if (!path) return '';
    const tokens = path.split('.').map((token) => token.split(':'));
    if (!tokens.every(isWellFormed)) return path;
    const texts = tokens.map((parts, index) => {
      const endClass = RuleUiHelper.GetClassDisplayLabel(classKeyOf(parts)) || parts[parts.length - 1];
      if (parts.length === ROOT_PARTS) return index === 0 ? endClass : `-${endClass}`;
      const [, relationship, direction] = parts;
      return `-${relationship}${direction === REVERSE ? '(Rev)' : ''}-${endClass}`;
    });
    return texts.join('');
  }

  /** Returns the key of the class at the path's end, or the empty text if there is none. */
  static GetLeafClassFromRelationshipPath(path: string | null | undefined): string {
    const parts = path?.split('.').at(-1)?.split(':');
    return parts && isWellFormed(parts) ? classKeyOf(parts) : '';
  }
}

const cachedClasses = (): ClassInfoMap => RuleUiHelper.relatedItemsDisplayCache?.ClassInfoMap ?? {};
const isWellFormed = (parts: string[]) => parts.length === ROOT_PARTS || parts.length === STEP_PARTS;
const classKeyOf = (parts: string[]) => parts.slice(-2).join('.');

function firstLabelOf(classes: ClassInfo[], propertyName: string): string | undefined {
  return classes.map((each) => entryOf(each?.Properties, propertyName)).find(Boolean)?.DisplayLabel;
}

function ruleFromRow([id, summary, isActive, json, name]: ColumnValue[], category: string): StoredRule | null {
  const parameters = parseParameters(id, json);
  const definition = findRuleDefinition(String(name));
  if (definition?.category !== category) return null;
  return {
    id: id as InstanceId,
    summary: String(summary ?? ''),
    isActive: Boolean(isActive),
    parameters,
    definition: String(name),
    description: describeRule({ parameters }, definition),
  };
}

function parseParameters(id: ColumnValue, json: ColumnValue): RuleParameters {
  try {
    return JSON.parse(String(json)) ?? {};
  } catch (error) {
    LOGW(`The parameters of clash rule ${id} are not JSON`);
    throw error;
  }
}
