/*
 * Builds plain option objects that carry a rule set id, for requests about nodes, lists of nodes
 * and content. The node variants all start from CreateNodeOptions, and the list variants add a
 * page to it, so a change there reaches every node request made with these options.
 */
import type { PageOptions } from '../messages';
import { PresentationManager } from '../PresentationManager';
import { UserSettings } from './UserSettings';

export const RuleTargetTree = { MainTree: 0, SelectionTree: 1, BothTrees: 2 } as const;
export type RuleTargetTree = (typeof RuleTargetTree)[keyof typeof RuleTargetTree];

export interface NodeOptions {
  RulesetId: string;
  RuleTargetTree: RuleTargetTree;
}

export interface NodesListOptions extends NodeOptions, PageOptions {}

export interface ContentOptions {
  RulesetId: string;
  UseCache: boolean;
}

/** Creates the options that bind a request to a rule set. The requests themselves go through `GetManager()`. */
export class RulesDrivenPresentationManager extends PresentationManager {
  public static CreateNodeOptions(rulesetId: string): NodeOptions {
    // All node options made by this class therefore aim at the main tree.
    return { RulesetId: rulesetId, RuleTargetTree: RuleTargetTree.MainTree };
  }

  public static CreateNodesListOptions(rulesetId: string, PageStart: number, PageSize: number): NodesListOptions {
    // For example, ("R", 20, 10) gives the rule set "R", the main tree, PageStart 20 and PageSize
    // 10.
    return { ...RulesDrivenPresentationManager.CreateNodeOptions(rulesetId), PageStart, PageSize };
  }

  /**
   * With both defaults the options ask for the whole list, as a page size of 0 sets no limit.
   */
  static CreateRootNodesQueryOptions(rulesetId: string, pageStart = 0, pageSize = 0): NodesListOptions {
    return RulesDrivenPresentationManager.CreateNodesListOptions(rulesetId, pageStart, pageSize);
  }

  static CreateChildNodesQueryOptions(rulesetId: string, pageStart = 0, pageSize = 0): NodesListOptions {
    return RulesDrivenPresentationManager.CreateNodesListOptions(rulesetId, pageStart, pageSize);
  }

  public static CreateParentNodeQueryOptions(rulesetId: string): NodeOptions {
    return RulesDrivenPresentationManager.CreateNodeOptions(rulesetId);
  }

  static CreateNodesPathQueryOptions(rulesetId: string): NodeOptions {
    return RulesDrivenPresentationManager.CreateNodeOptions(rulesetId);
  }

  /**
   * Content options have neither a page nor a target tree.
   */
  static CreateContentQueryOptions(rulesetId: string, useCache = true): ContentOptions {
    return { RulesetId: rulesetId, UseCache: useCache };
  }

  /**
   * Creates a new object on each call.
   */
  static GetUserSettings(rulesetId: string): UserSettings {
    return new UserSettings(rulesetId);
  }
}
