/** Returns a copy of the list that has the member at its front, or doesn't have it at all. */
export function withMember<T>(list: readonly T[], member: T, isMember: boolean): T[] {
  const others = list.filter((other) => other !== member);
  return isMember ? [member, ...others] : others;
}
