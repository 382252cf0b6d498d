// Fails when a class member is open to everybody, although only its own class uses it.
import { root } from './ensure.mjs';
import { findUnusedMembers } from './members.mjs';
import { readSources } from './sources.mjs';

const messages = findUnusedMembers(root, readSources('src', 'host', 'test', 'tools'));
for (const message of messages) console.error(message);
if (messages.length > 0) process.exit(1);
