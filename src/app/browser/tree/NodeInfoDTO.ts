import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import type { NodeInfo } from '../messages';

/** An element, and the node that stands for it. */
export class NodeInfoDTO implements NodeInfo {
  constructor(
    readonly Id: QxId,
    readonly NodeId: QxId,
  ) {}
}
