/*
 * Prints what `findClockFaults` finds in the project, and fails on any.
 */
import { root } from '../webBuild';
import { findClockFaults } from './clock';

const faults = findClockFaults(root);
for (const fault of faults) console.log(fault);
process.exitCode = faults.length > 0 ? 1 : 0;
