// What the component script puts on `vantrel.pyxclientfx.ComponentMgr`.
export * from './ComponentDef';
export * from './ParametersPane';
export * from './QxPrimitiveValue';
export * from './TsComponentParameter';
