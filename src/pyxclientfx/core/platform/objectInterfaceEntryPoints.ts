import { host } from '../hostFunctions';
import { shared } from '../shared';

/** Each name consists of the type that the host expects back, followed by the types of the arguments it passes. */
const GETTERS = [
  'StringObjectInterfaceValueString',
  'StringObjectInterfaceValueInteger',
  'IntegerObjectInterfaceValueString',
  'IntegerObjectInterfaceValueInteger',
  'IntegerObjectInterfaceValueIntegerInteger',
  'DoubleObjectInterfaceValueString',
  'DoubleObjectInterfaceValueInteger',
  'BooleanObjectInterfaceValueString',
  'BooleanObjectInterfaceValueInteger',
  'PlatformObjectInterfaceValueString',
  'PlatformObjectInterfaceValueInteger',
  'PlatformObjectInterfaceValueIntegerInteger',
  'PlatformObjectInterfaceValueIntegerIntegerInteger',
];

function callObjectInterface(identifier: number, ...data: unknown[]): unknown {
  const isShutDown = !shared.s_views;
  if (isShutDown) return undefined;
  return shared.s_objectInterfaces.get(Number(identifier))?.apply(host.__global__, data as never[]);
}

/** The getters through which the host calls registered script functions by identifier. */
export const objectInterfaceEntryPoints = {
  ...Object.fromEntries(GETTERS.map((name) => [`__getPyxClientFxJs${name}`, callObjectInterface])),

  /** Returns the next queued object type of the signatures that were passed to the desktop host. */
  __getActiveWpfFunctionSignatureObjectType(): unknown {
    return shared.s_objectTypes[shared.s_activeObjectTypeIndex++]?.m_platformWrapper;
  },
};
