/*
 * Prints what `findExportFaults` finds in the project, and fails on any.
 */
import { root } from '../webBuild';
import { findExportFaults } from './exports';

const faults = findExportFaults(root);
for (const fault of faults) console.log(fault);
process.exitCode = faults.length > 0 ? 1 : 0;
