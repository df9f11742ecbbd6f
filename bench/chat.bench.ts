// The messenger's own roads, from client to client.
import { runWithClients } from './withClients';

await runWithClients('bench/chatClients.ts');
