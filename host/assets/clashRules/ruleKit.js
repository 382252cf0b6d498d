// What the other definition files share. Like them it runs twice: in the UI, which reads their texts and parameters,
// and in the clash engine, which calls their `process`.
//
// Stored parameters may come from other people. So values are bound, and names and operators are checked before they
// become part of a statement.

globalThis.RuleKit = {
  /** Adds a suppression rule that users can create. Its texts are the clash strings `TEXT_<name>…`. */
  define(name, { order, postDetection = false, parameters, process }) {
    const texts = globalThis.ClashDetectionUi?.l10n ?? {};
    RuleDefinitions[name] = {
      category: 'Suppression',
      context: { type: 'Generic', postDetection },
      summary: texts[`TEXT_${name}Summary`] ?? name,
      description: texts[`TEXT_${name}Description`] ?? '',
      order,
      parameterDefinitions: parameters,
      process,
    };
  },

  quoteName(name) {
    if (typeof name !== 'string' || !/^[\p{L}\p{N}_]+$/u.test(name)) throw new Error('A parameter holds no valid name');
    return `[${name}]`;
  },

  bindId: (name, value) => ({ name, value, isInt64: true }),

  /** Returns the statement that selects the elements of a `ClassKey`. */
  selectClass({ schemaName, className }) {
    return `SELECT QxInstanceId FROM ${RuleKit.quoteName(schemaName)}.${RuleKit.quoteName(className)}`;
  },

  /** Returns the clauses that reach a `PropertyKey`, with the expressions for the element's id and for the property. */
  reach({ relationshipPath, propertyName }) {
    const { text, rootClassAlias, leafClassAlias } =
      RuleHelper.CreateRelationshipPath(relationshipPath).GenerateQxSql();
    return {
      from: text,
      id: `${rootClassAlias}.QxInstanceId`,
      property: `${leafClassAlias}.${RuleKit.quoteName(propertyName)}`,
    };
  },

  /** Returns the statement that selects the elements that meet a `PropertyExpression`, and adds its binding. */
  selectMatches(expression, bindings) {
    const { from, id, property } = RuleKit.reach(expression);
    const { operator, propertyValue } = expression;
    const select = `SELECT ${id} ${from} WHERE ${property} ${operator}`;
    if (['IS NULL', 'IS NOT NULL'].includes(operator)) return select;
    if (!['=', '!=', '<', '<=', '>=', '>', 'LIKE'].includes(operator)) throw new Error('The operator is not known');
    const name = `value${bindings.length}`;
    bindings.push({ name, value: propertyValue });
    return `${select} :${name}`;
  },
};
