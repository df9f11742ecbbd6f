// What the planner stores, beside the plain driver writing the same rows.
import { runWithClients } from './withClients';

await runWithClients('bench/plannerClient.ts');
