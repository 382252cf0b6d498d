// Rules that keep elements from being checked, so that their clashes are never reported. Each fills a filter, whose
// members are explained in host/engine/clash/rules/Exclusions.ts.

(() => {
  const { ClassKey, LikeExpression, PropertyExpression, QxSql, RelationshipPath } = RuleParameterDefinitions;

  /** Defines two rules: one for the elements that a value selects, and one for the clashes between two selections. */
  function defineBySelection([oneName, bothName], order, type, select) {
    RuleKit.define(oneName, {
      order,
      parameters: { first: type },
      process(filter, { first }) {
        filter.kind = 'Elements';
        filter.bindings = [];
        filter.qxSql = select(first, filter.bindings);
      },
    });
    RuleKit.define(bothName, {
      order: order + 1,
      parameters: { first: type, second: type },
      process(filter, { first, second }) {
        filter.kind = 'Between';
        filter.bindings = [];
        filter.qxSql = select(first, filter.bindings);
        filter.otherQxSql = select(second, filter.bindings);
      },
    });
  }

  function selectByNameOf(relationshipPath) {
    return ({ value }, bindings) =>
      RuleKit.selectMatches(
        { relationshipPath, propertyName: 'Name', operator: 'LIKE', propertyValue: value },
        bindings,
      );
  }

  function defineByStatement(name, order, kind, qxSql) {
    RuleKit.define(name, { order, process: (filter) => Object.assign(filter, { kind, qxSql }) });
  }

  function defineByUserStatement(name, order, kind) {
    RuleKit.define(name, {
      order,
      parameters: { statement: QxSql },
      process: (filter, { statement }) => Object.assign(filter, { kind, qxSql: statement.value }),
    });
  }

  const category = selectByNameOf('pyx:SpatialElement.pyx:GeometricElement3dIsInCategory:0:pyx:Category');
  const model = selectByNameOf('pyx:SpatialElement.pyx:ModelContainsElements:1:pyx:Model');
  const byClass = ['ItemTypeSuppressionRule', 'BothItemTypesSuppressionRule'];
  const byProperty = ['PropertyValueSuppressionRule', 'BothPropertyValuesSuppressionRule'];

  defineBySelection(byClass, 10, ClassKey, RuleKit.selectClass);
  defineBySelection(byProperty, 20, PropertyExpression, RuleKit.selectMatches);
  defineBySelection(['AnyCategory', 'BothCategories'], 30, LikeExpression, category);
  defineByStatement('SameCategory', 32, 'Groups', 'SELECT QxInstanceId, CategoryId FROM pyx.SpatialElement');
  defineBySelection(['AnyModel', 'BothModels'], 40, LikeExpression, model);
  defineByStatement('SameModel', 42, 'Groups', 'SELECT QxInstanceId, ModelId FROM pyx.SpatialElement');

  RuleKit.define('RelatedItemsSuppressionRule', {
    order: 50,
    parameters: { path: RelationshipPath },
    process(filter, { path }) {
      const { text, rootClassAlias, leafClassAlias } = RuleHelper.CreateRelationshipPath(path.value).GenerateQxSql();
      filter.kind = 'Pairs';
      const [root, leaf] = [rootClassAlias, leafClassAlias].map((alias) => `${alias}.QxInstanceId`);
      filter.qxSql = `SELECT ${root}, ${leaf} ${text}`;
      // A path through a category or a model relates all its elements to each other.
      filter.pairQxSql = `${filter.qxSql} WHERE ${root} = :first AND ${leaf} = :second`;
    },
  });

  // Equipment feeds a pipeline or is fed by one, and the pipeline owns its components. In an IFC model it is their ports
  // that feed each other. Nothing owns the components of a pipeline there, so only those at the equipment are known. The
  // statement reads the model's own tables, because the class pyx.Feeds exists only in models in which something is fed.
  const componentClasses = `SELECT id FROM class WHERE name IN ('IfcPipeSegment', 'IfcPipeFitting', 'IfcValve',
    'IfcFlowSegment', 'IfcFlowFitting', 'IfcFlowController')`;
  defineByStatement(
    'EquipmentAndConnectedPipes',
    51,
    'Pairs',
    `SELECT sourceId, id FROM relationship JOIN element ON parentId = targetId WHERE name = 'Feeds'
     UNION SELECT targetId, id FROM relationship JOIN element ON parentId = sourceId WHERE name = 'Feeds'
     UNION SELECT one.id, other.id FROM relationship
       JOIN element onePort ON onePort.id = sourceId JOIN element one ON one.id = onePort.parentId
       JOIN element otherPort ON otherPort.id = targetId JOIN element other ON other.id = otherPort.parentId
       WHERE name = 'Feeds' AND (one.classId IN (${componentClasses})) <> (other.classId IN (${componentClasses}))`,
  );

  defineByUserStatement('UnaryQxSqlSuppressionRule', 90, 'Elements');
  defineByUserStatement('BinaryQxSqlSuppressionRule', 91, 'Pairs');
})();
