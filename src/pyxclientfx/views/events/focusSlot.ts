/** Called whenever a view has got or lost the focus. The configurable UI then shares the screen anew. */
export const focusSlot: { onMoved?: () => void } = {};
