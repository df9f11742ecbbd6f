import type { DatabaseDriver, SqlValue } from '@/core/platform/database/types';
import type { TableCodec } from './tableCodec';

/**
 * Copies of the rows that no server has yet, as far as this run of the app has read or written them. They fill a new
 * database when the files of the old one are lost; everything else is fetched again.
 */
export class UnsentRows {
  constructor(private readonly tables = new Map<TableCodec, Map<SqlValue, SqlValue[]>>()) {}

  /** A batch changes a copy, which counts once the batch is committed. */
  copy() {
    return new UnsentRows(new Map([...this.tables].map(([codec, rows]) => [codec, new Map(rows)])));
  }

  note(codec: TableCodec, values: SqlValue[]) {
    const rows = this.tables.get(codec);
    if (!codec.isUnsent(values)) rows?.delete(values[0]!);
    else if (rows) rows.set(values[0]!, values);
    else this.tables.set(codec, new Map([[values[0]!, values]]));
  }

  /**
   * Notes what can still be read in damaged files. The index leads to the rows, so each is read by itself; where the index
   * is damaged, the table may be whole.
   */
  async rescue(driver: DatabaseDriver, codec: TableCodec) {
    const { unsent } = codec;
    if (!unsent) return;
    const noteAll = (rows: SqlValue[][]) => rows.forEach(values => this.note(codec, values));
    try {
      const [[count]] = (await driver.read(`select count(*) from ${codec.name} ${unsent}`)) as [[number]];
      for (let i = 0; i < count; i += 1) {
        await driver.read(`${codec.select} ${unsent} limit 1 offset ${i}`).then(noteAll, () => undefined);
      }
    } catch {
      await driver.read(`${codec.select} not indexed ${unsent}`).then(noteAll, () => undefined);
    }
  }

  forget(codec: TableCodec, id: SqlValue) {
    this.tables.get(codec)?.delete(id);
  }

  forgetAll(codec: TableCodec) {
    this.tables.delete(codec);
  }

  byTable(): [TableCodec, SqlValue[][]][] {
    return [...this.tables].map(([codec, rows]) => [codec, [...rows.values()]]);
  }
}
