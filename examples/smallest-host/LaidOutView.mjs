/** The two axes of the screen, with the words that the scripts' rules use for their edges and sizes. */
const AXES = {
  x: { near: 'Left', far: 'Right', size: 'Width' },
  y: { near: 'Top', far: 'Bottom', size: 'Height' },
};

const NOTHING = { value: 0, isPercent: false };
const partOf = ({ value, isPercent }, length) => (isPercent ? (length * value) / 100 : value);

/** Counts all changes of rules. Frames that were computed before the last one are outdated. */
let changes = 0;

/** A view that is placed by the rules which the scripts state. All frames lie in one coordinate space. */
export class LaidOutView {
  parent = null;
  x = { offset: NOTHING, insets: { near: NOTHING, far: NOTHING }, ties: {}, start: 0, length: 0 };
  y = { offset: NOTHING, insets: { near: NOTHING, far: NOTHING }, ties: {}, start: 0, length: 0 };

  /** The size of the content along an axis. */
  measure(_axis) {
    return 0;
  }

  /** Returns where the view begins along an axis, and how long it is there. */
  place(axis) {
    const span = this[axis];
    // A rule that depends on itself uses the last value.
    if (span.computedAt === changes) return span;
    span.computedAt = changes;

    const parent = this.parent?.place(axis) ?? { start: 0, length: 0 };
    const inset = partOf(span.insets.near, parent.length);
    const near = span.position ?? this.#tiedEdge(axis, 'near');
    const far = this.#tiedEdge(axis, 'far');
    const room = (far ?? parent.start + parent.length) - (near ?? parent.start + inset);
    const isStretched = near !== undefined && far !== undefined && !(span.position !== undefined && span.size);
    const length = span.isMeasured ? this.measure(axis) : isStretched ? far - near : (span.size ?? room);
    span.length = Math.max(0, length);
    span.start = near ?? (far === undefined ? parent.start + inset : far - span.length);
    if (span.position === undefined) span.start += partOf(span.offset, span.length);
    return span;
  }

  #tiedEdge(axis, edge) {
    const { ties, insets } = this[axis];
    if (!ties[edge]) return undefined;
    const other = ties[edge].view.place(axis);
    const inset = partOf(insets[edge], other.length);
    return other.start + (ties[edge].edge === 'near' ? 0 : other.length) + (edge === 'near' ? inset : -inset);
  }

  /** Called after each change of a rule. */
  layoutChanged() {
    changes++;
  }
}

/** Defines a method by which the scripts state or withdraw a rule. */
function rule(name, axis, change) {
  LaidOutView.prototype[name] = function (...args) {
    change(this[axis], ...args);
    this.layoutChanged();
  };
}

for (const [axis, words] of Object.entries(AXES)) {
  for (const edge of ['near', 'far']) {
    const word = words[edge];
    for (const other of ['near', 'far']) {
      rule(`View_LayoutAlign${word}To${words[other]}`, axis, (span, view) => {
        span.ties[edge] = { view, edge: other };
      });
    }
    rule(`View_LayoutUnset${word}Dependency`, axis, (span) => delete span.ties[edge]);
    rule(`View_LayoutSet${word}Inset`, axis, (span, value, isPercent) => {
      span.insets[edge] = { value, isPercent };
    });
    rule(`View_LayoutUnset${word}Inset`, axis, (span) => {
      span.insets[edge] = NOTHING;
    });
  }
  const { near, size } = words;
  rule(`View_LayoutSet${near}Offset`, axis, (span, value, isPercent) => {
    span.offset = { value, isPercent };
  });
  rule(`View_LayoutUnset${near}Offset`, axis, (span) => {
    span.offset = NOTHING;
  });
  rule(`View_LayoutSetFixed${near}Position`, axis, (span, position) => Object.assign(span, { position }));
  rule(`View_LayoutUnsetFixed${near}Position`, axis, (span) => delete span.position);
  rule(`View_LayoutSetFixed${size}`, axis, (span, length) => Object.assign(span, { size: length }));
  rule(`View_LayoutUnsetFixed${size}`, axis, (span) => delete span.size);
  rule(`View_SetUpdate${size}`, axis, (span, isMeasured) => Object.assign(span, { isMeasured }));
}
