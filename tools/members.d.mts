export function findUnusedMembers(root: string, texts: Map<string, string>): string[];
