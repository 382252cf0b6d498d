// The tools of the rule definitions. The clash engine runs this file as it stands, in a script context of its own, and
// provides the functions that it calls (see docs/embedding.md).

globalThis.ResultStatusEnum = Object.freeze({ NotInitialized: -1, Open: 0, Accepted: 1, FollowUp: 2, Resolved: 3 });

// The definition files also run in the UI, where they name the editors of their parameters. Here the names only exist.
globalThis.RuleParameterDefinitions ??= {
  ClassKey: {},
  PropertyKey: {},
  PointArrayPropertyName: {},
  RelationshipPath: {},
  PropertyExpression: {},
  QxSql: {},
  Tolerance: {},
  LikeExpression: {},
  Operator: {},
};

/** A path such as "pyx:Element.pyx:LevelHasElements:1:pyx:Level": a root class, then one token for each step. */
globalThis.RelationshipPath = class RelationshipPath {
  constructor(pathString) {
    this.pathString = pathString;
  }

  /** Returns the FROM and JOIN clauses as `text`, with the `rootClassAlias` and the `leafClassAlias` that they use. */
  GenerateQxSql(reverse) {
    return generateQxSqlFromRelationshipPath(this.pathString, reverse);
  }

  GetQualifiedRootClass() {
    const parts = this._Tokens()[0];
    return parts.length === 2 ? parts.join('.') : undefined;
  }

  GetRootClass() {
    return this.GetUnqualifiedClass(this.GetQualifiedRootClass());
  }

  GetQualifiedLeafClass() {
    const parts = this._Tokens().at(-1);
    return parts.length === 2 || parts.length === 5 ? parts.slice(-2).join('.') : undefined;
  }

  GetLeafClass() {
    return this.GetUnqualifiedClass(this.GetQualifiedLeafClass());
  }

  GetUnqualifiedClass(qualifiedName) {
    const parts = qualifiedName?.split('.');
    return parts?.length === 2 ? parts[1] : undefined;
  }

  _Tokens() {
    return (this.pathString ?? '').split('.').map((token) => token.split(':'));
  }
};

globalThis.RuleHelper = class RuleHelper {
  /** A place for a breakpoint inside a rule. */
  static DebugBreak() {}

  /** Returns the rows of a statement, or the engine's empty result as it came. */
  static ExecuteQxSql(statement, bindings, stepCount, ignorePrepareErrors = false) {
    const rows = executeQxSql(statement, JSON.stringify(bindings), stepCount, ignorePrepareErrors);
    return rows ? JSON.parse(rows) : rows;
  }

  /** Compares each axis by itself; the tolerance is not a distance. */
  static PointsAreEqual(a, b, tolerance) {
    return abs(a.x - b.x) <= tolerance && abs(a.y - b.y) <= tolerance && abs(a.z - b.z) <= tolerance;
  }

  static LogInfo(message) {
    LOGI(message);
  }

  static LogError(message) {
    LOGE(message);
  }

  static LogTrace(message) {
    LOGT(message);
  }

  static EvaluateScript(path) {
    return evaluateScript(path);
  }

  static CreateRelationshipPath(pathString) {
    return new RelationshipPath(pathString);
  }

  static IsPointArrayWithinLineTolerance(linePoints, testPoints, tolerance) {
    return linePoints?.length >= 2 && isPointArrayWithinLineTolerance(linePoints, testPoints, tolerance);
  }

  static PropertiesDoNotExistOnItem(qualifiedClassName, propertyNames) {
    const parts = qualifiedClassName?.split('.');
    if (!propertyNames || parts?.length !== 2) return true;
    return propertiesDoNotExistOnItem(parts[0], parts[1], propertyNames);
  }
};
