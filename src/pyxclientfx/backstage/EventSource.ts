/** Who activated a backstage entry. */
export enum EventSource {
  Unknown = 0,
  User = 1,
}
