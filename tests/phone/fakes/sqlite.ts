/** expo-sqlite, over a real SQLite file. */
import { rmSync } from 'node:fs';
import Database from 'libsql';
import type { Fake } from '../border';

export const sqlite: Fake = app => {
  class NativeDatabase {
    readonly connection: Database.Database;

    constructor(path: string) {
      this.connection = new Database(path);
      app.onKill(() => this.close());
    }
    async initAsync() {}
    async execAsync(sql: string) {
      this.connection.exec(sql);
    }
    async prepareAsync(statement: NativeStatement, sql: string) {
      statement.compiled = this.connection.prepare(sql);
    }
    async closeAsync() {
      this.close();
    }

    private close() {
      if (!this.connection.open) return;
      // Statements that are still compiled would keep the transaction's lock beyond the close.
      if (this.connection.inTransaction) this.connection.exec('rollback');
      this.connection.close();
    }
  }

  class NativeStatement {
    compiled!: Database.Statement;
    private rows: unknown[] = [];

    async runAsync(_database: NativeDatabase, byIndex: object, blobsByIndex: object) {
      const values = Object.values({ ...byIndex, ...blobsByIndex });
      if (this.compiled.columns().length === 0) {
        const { changes, lastInsertRowid } = this.compiled.run(values);
        return { changes, lastInsertRowId: lastInsertRowid, firstRowValues: [] };
      }
      const [first = [], ...rest] = this.compiled.raw().all(values);
      this.rows = rest;
      return { changes: 0, lastInsertRowId: 0, firstRowValues: first };
    }
    async getAllAsync() {
      return this.rows.splice(0);
    }
    async getColumnNamesAsync() {
      return this.compiled.columns().map(({ name }) => name);
    }
    async finalizeAsync() {}
  }

  const ExpoSQLite = {
    NativeDatabase,
    NativeStatement,
    defaultDatabaseDirectory: app.android.disk,
    async ensureDatabasePathExistsAsync() {},
    async deleteDatabaseAsync(path: string) {
      rmSync(path);
    },
  };
  return { expo: { ExpoSQLite } };
};
