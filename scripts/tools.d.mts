/** The script that Node runs for a tool. */
export function toolFile(name: string): string;
