// Rules that judge each detected clash. A clash that meets one is listed as accepted.

(() => {
  const { Operator, PointArrayPropertyName, PropertyKey, Tolerance } = RuleParameterDefinitions;

  // Wraps a yes-or-no test as a rule that runs after detection. Only a clash that passes is
  // changed, and the returned value says whether it was.
  function defineAcceptance(name, order, parameters, isAccepted) {
    RuleKit.define(name, {
      order,
      postDetection: true,
      parameters,
      process(clash, values) {
        if (!isAccepted(clash, values)) return false;
        clash.ResultStatus = ResultStatusEnum.Accepted;
        return true;
      },
    });
  }

  /** Returns the first value that a statement selects for the element `:id`, or null. */
  function readValue(qxSql, elementId, ...bindings) {
    // One row is enough. No row and an empty column both become null, so callers cannot tell them
    // apart.
    const rows = RuleHelper.ExecuteQxSql(qxSql, [RuleKit.bindId('id', elementId), ...bindings], 1);
    return rows?.[0]?.[0] ?? null;
  }

  /** Returns the points of each of the two elements. */
  function readPoints(clash, name) {
    return [1, 2].map((side) => {
      // A class without the property gives no points, and the statement is not run for it.
      if (RuleHelper.PropertiesDoNotExistOnItem(clash[`QualifiedClassName${side}`], [name])) return [];
      const qxSql = 'SELECT GetPointArray(CAST(:id AS TEXT), :name)';
      // A missing value is null, which JSON.parse turns into null again, so it ends as an empty
      // list.
      return JSON.parse(readValue(qxSql, clash[`ElementId${side}`], { name: 'name', value: name })) ?? [];
    });
  }

  const byProperty = { property: PropertyKey, operator: Operator };
  const byPoints = { points: PointArrayPropertyName, tolerance: Tolerance };

  defineAcceptance('ComparePropertyValuesSuppressionRule', 60, byProperty, (clash, values) => {
    const { from, id, property } = RuleKit.reach(values.property);
    const read = (elementId) => readValue(`SELECT ${property} ${from} WHERE ${id} = :id`, elementId);
    const [first, second] = [clash.ElementId1, clash.ElementId2].map(read);
    // A missing value never leads to acceptance, not even with the operator "!=".
    if (first === null || second === null) return false;
    // With the values 5 and 5 only "=" accepts the clash, with 5 and 6 only "!=".
    return values.operator.value === (first === second ? '=' : '!=');
  });

  defineAcceptance('ConnectedByConnectPointsSuppressionRule', 70, byPoints, (clash, { points, tolerance }) => {
    const [first, second] = readPoints(clash, points.value);
    // One pair of equal points is enough; an empty list on either side accepts nothing.
    return first.some((a) => second.some((b) => RuleHelper.PointsAreEqual(a, b, tolerance.value)));
  });

  defineAcceptance('ConnectPointsAreOnLineSuppressionRule', 71, byPoints, (clash, { points, tolerance }) => {
    const [first, second] = readPoints(clash, points.value);
    // Without points on the second element the clash is not accepted, and the helper is not asked.
    return second.length > 0 && RuleHelper.IsPointArrayWithinLineTolerance(first, second, tolerance.value);
  });
})();
