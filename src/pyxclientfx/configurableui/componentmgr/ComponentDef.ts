/** A parametric component as the host describes it. It is sent back to the host unchanged. */
export class ComponentDef {
  name: string;
  [member: string]: unknown;
}
