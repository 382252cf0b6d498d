/*
 * Pairs four qx names with lucide icons, used unchanged.
 */
import { Box, Link2, Shapes, Tag } from 'lucide';
import type { IconSet } from '../IconSet';

export const icons: IconSet = {
  qxinstance: Box,
  qxclass: Shapes,
  qxrelationshipclass: Link2,
  qxproperty: Tag,
};
