/** A parametric component as the host describes it. It goes back to the host as it came. */
export class ComponentDef {
  name: string;
  [member: string]: unknown;
}
