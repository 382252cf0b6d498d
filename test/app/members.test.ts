import { expect, it } from 'vitest';
import { findUnusedMembers } from '../../tools/members.mjs';

const OTHER = 'src/app/B.ts';

const check = (path: string, members: string, other = '') =>
  findUnusedMembers(
    new Map([
      [path, `export class A {\n${members}\n}\n`],
      [OTHER, other],
    ]),
  );

it.each([
  'm_size = 1;',
  'static readonly m_size: number;',
  'get m_size(): number {\n    return 1;\n  }',
  'async m_size(): Promise<void> {}',
  'constructor(readonly m_size = 1) {}',
  'constructor(\n    readonly m_size: number,\n  ) {}',
])('reports a member that only its class uses: %s', (member) => {
  expect(check('src/app/A.ts', `  ${member}`)).toEqual([expect.stringContaining('nothing outside A uses m_size')]);
  expect(check('src/app/A.ts', `  ${member}`, 'a.m_size;')).toEqual([]);
});

it.each([
  [
    'src/app/A.ts',
    '  private m_size = 1;\n  protected Fit(): void {}\n  public Grow(): void {}\n  override Shrink(): void {}',
  ],
  ['src/app/A.ts', '  constructor(private readonly m_size: readonly string[]) {}'],
  ['host/views/A.ts', '  View_SetSize(): void {}'],
])('accepts in %s: %s', (path, members) => {
  expect(check(path, members)).toEqual([]);
});
