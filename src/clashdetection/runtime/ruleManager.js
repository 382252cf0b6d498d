// Applies the rules of a clash job. The clash engine runs this file as it stands, after ruleTools.js and in the same
// context as the rule definition files, and then calls `clashRuleManager`.

globalThis.ClashRuleManager = class ClashRuleManager {
  m_rules = [];

  /** Keeps the rules for the calls that follow. Returns whether the definition of every rule is known. */
  SetupRulesToProcess(rulesJson) {
    this.m_rules = JSON.parse(rulesJson);
    return Boolean(globalThis.RuleDefinitions) && this.m_rules.every((rule) => this._DefinitionOf(rule));
  }

  /** Sets the wrapper's `filters` to a JSON list of statement filters. Returns whether every rule gave one. */
  ProcessPreDetectionRules(wrapper) {
    const candidates = this._ActiveRules(false).map((rule) => this._FilterOf(rule));
    const filters = candidates.filter(Boolean);
    wrapper.filters = JSON.stringify(filters);
    // The filters themselves hold what users typed, which must not reach a log.
    LOGT(`Filters ${filters.length}`);
    return filters.length === candidates.length;
  }

  /** Returns the clash with the status of the first rule that decides it, or nothing if a rule failed. */
  ProcessPostDetectionRules(clashJson) {
    const clash = JSON.parse(clashJson);
    const permutations = [this._Permutation(clash, 1, 2), this._Permutation(clash, 2, 1)];
    let hasFailed = false;
    for (const { definition, parameters } of this._ActiveRules(true)) {
      try {
        const decided = permutations.find((permutation) => definition.process(permutation, parameters));
        if (!decided) continue;
        // A rule may stop the others without setting a status. The clash then keeps its own.
        if (decided.ResultStatus != null) clash.ResultStatus = decided.ResultStatus;
        break;
      } catch {
        hasFailed = true;
      }
    }
    return hasFailed ? undefined : JSON.stringify(clash);
  }

  /** Lets an engine check that it can call this object. */
  TestFunction() {}

  _DefinitionOf({ definition }) {
    const definitions = globalThis.RuleDefinitions;
    return definitions && Object.hasOwn(definitions, definition) ? definitions[definition] : undefined;
  }

  _ActiveRules(postDetection) {
    return this.m_rules
      .filter((rule) => rule.isActive)
      .map((rule) => ({ definition: this._DefinitionOf(rule), parameters: rule.parameters }))
      .filter(({ definition }) => definition && Boolean(definition.context?.postDetection) === postDetection);
  }

  _FilterOf({ definition, parameters }) {
    const filter = {};
    try {
      definition.process(filter, parameters);
    } catch {
      return null;
    }
    return typeof filter.qxSql === 'string' && filter.qxSql ? filter : null;
  }

  _Permutation(clash, first, second) {
    return {
      ElementId1: clash[`ElementId${first}`],
      ElementId2: clash[`ElementId${second}`],
      QualifiedClassName1: clash[`$QualifiedClassName${first}`],
      QualifiedClassName2: clash[`$QualifiedClassName${second}`],
    };
  }
};

globalThis.clashRuleManager = new ClashRuleManager();
