/** What is wrong with a packaged model that cannot be used. */
export class Damage extends Error {
  constructor(what: string) {
    super(`The model could not be read: ${what}.`);
  }
}

export function demand(isSound: boolean, otherwise: string): asserts isSound {
  if (!isSound) throw new Damage(otherwise);
}
