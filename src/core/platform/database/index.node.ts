export { openLibsqlDriver as openDatabase } from './libsqlDriver';
