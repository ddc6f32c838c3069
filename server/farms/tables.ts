// The tables of the farm server: named farms, and the gifts on their way to them.

export const farmTables: readonly string[] = [];
