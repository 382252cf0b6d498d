/*
 * Pairs four qx names with lucide icons that `padded` draws smaller and thinner.
 */
import { Box, Link2, Shapes, Tag } from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

export const icons: IconSet = {
  qxinstance: padded(Box),
  qxclass: padded(Shapes),
  qxrelationshipclass: padded(Link2),
  qxproperty: padded(Tag),
};
