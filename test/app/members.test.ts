/*
 * Writes a tiny program to a temporary folder, runs findUnusedMembers on it and compares the
 * members it reports. The same texts go to the disk and into the map, so both sources agree.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { expect, it } from 'vitest';
import { findUnusedMembers } from '../../tools/members.mjs';

/**
 * B reaches members of A in five ways: directly, by a pattern, by a string, through a structural
 * type and by an override. None of these may be reported, nor may public or private ones.
 */
const FILES = {
  'tsconfig.json': '{ "compilerOptions": { "strict": true, "noEmit": true, "noLib": true }, "include": ["."] }',
  'src/A.ts': `
export class A {
  m_field = 1;
  static readonly s_field: number;
  get Size(): number {
    return this.m_field;
  }
  async Load(): Promise<void> {}
  constructor(readonly m_parameter = 1) {}

  Used = 1;
  UsedByPattern = 1;
  UsedByName = 1;
  UsedByShape = 1;
  UsedByOverride(): void {}
  public Published = 1;
  private Own = 1;
}
`,
  'src/B.ts': `
import { A } from './A';

export class B extends A {
  private m_field2 = 1;
  override UsedByOverride(): void {}
}
const { UsedByPattern } = new A();
const shape: { UsedByShape: number } = new A();
export const all = [new A().Used, UsedByPattern, 'UsedByName', shape.UsedByShape];
`,
  // Its members have the names of A's.
  'src/C.ts': `
class C {
  m_field = 1;
  Size = 1;
}
export const sum = new C().m_field + new C().Size;
`,
  'host/View.ts': `
export class View {
  View_SetSize(): void {}
  measure(): void {}
}
`,
};

it('finds the members that only their own class uses, whatever other classes name theirs', () => {
  const folder = mkdtempSync(join(tmpdir(), 'members-'));
  try {
    for (const [path, text] of Object.entries(FILES)) {
      mkdirSync(dirname(join(folder, path)), { recursive: true });
      writeFileSync(join(folder, path), text);
    }
    const found = findUnusedMembers(`${folder}/`, new Map(Object.entries(FILES)));
    // Cuts "A uses Size" out of each message. One worded differently becomes undefined and fails
    // the comparison, and the order counts.
    expect(found.map((message) => /outside (\w+ uses \w+)/.exec(message)?.[1])).toEqual([
      'A uses m_field',
      'A uses s_field',
      'A uses Size',
      'A uses Load',
      'A uses m_parameter',
      'View uses measure',
    ]);
  } finally {
    rmSync(folder, { recursive: true });
  }
});
