// Storing the menu of a large restaurant, beside that of one with a tenth of its items.
import { runWithClients } from './withClients';

await runWithClients('bench/businessMenuStore.ts');
