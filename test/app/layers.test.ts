/*
 * Feeds findViolations short source texts under made-up paths: one table it has to refuse, each
 * row with the reason expected, and one it has to allow.
 */
import { expect, it } from 'vitest';
import { findViolations } from '../../tools/layers.mjs';

const CORE = 'src/pyxclientfx/core/Sample.ts';

// The first four rows break one rule in different syntax: type imports, imports over several
// lines, module declarations and import types count like plain imports.
it.each([
  [CORE, "import type { View } from '../views/View';", /must point down/],
  [CORE, "import {\n  A,\n  B,\n} from '../../app/kit/A';", /must point down/],
  [CORE, "declare module '../views/View' {}", /must point down/],
  [CORE, "type V = typeof import('../views/View');", /must point down/],
  [CORE, "import { createHost } from '../../../host/createHost';", /only from src/],
  ['src/pyxclientfx/controls/A.ts', "export { B } from '../popups/B';", /must point down/],
  ['src/pyxclientfx/elsewhere/A.ts', '', /not listed/],
  ['src/pyxclientfx/configurableui/widgets/A.ts', "import type { Zone } from '../zones/Zone';", /must point down/],
  ['src/app/search/A.ts', "import type { Pane } from '../properties/Pane';", /must point down/],
  ['src/app/measure/A.ts', "import type { Issue } from '../issues/Issue';", /a place of its own/],
  ['host/engine/view/A.ts', "import type { Tool } from '../tools/Tool';", /must point down/],
  ['host/engine/elsewhere/A.ts', '', /not listed/],
  ['host/engine/view/A.ts', "import { type B, c } from '../../../src/app/B';", /only types/],
  ['host/views/A.ts', "import type { Host } from '../createHost';", /must not import the whole/],
])('refuses in %s: %s', (path, text, reason) => {
  // The list must hold exactly one message, so a second complaint about the same text fails too.
  expect(findViolations(path, text)).toEqual([expect.stringMatching(reason)]);
});

// These are near misses of the rows above: tools may import from view but not the reverse, and a
// test file in core may import views.
it.each([
  ['src/app/kit/A.ts', "import { View } from '../../pyxclientfx/views/View';"],
  ['src/pyxclientfx/core/A.test.ts', "import { View } from '../views/View';"],
  ['host/engine/tools/A.ts', "import type { B } from '../../../src/app/B';\nimport { C } from '../view/C';"],
  ['host/page/startPage.ts', "import { load } from '../../src/load';"],
])('allows in %s: %s', (path, text) => {
  expect(findViolations(path, text)).toEqual([]);
});
