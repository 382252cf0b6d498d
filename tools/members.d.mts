export function findUnusedMembers(texts: Map<string, string>): string[];
