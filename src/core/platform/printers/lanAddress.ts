/** Where receipt printers listen, unless they are told otherwise. */
const PRINTER_PORT = 9100;

export function lanAddress(address: string): { host: string; port: number } {
  const [, host = address, port] = /^([^:]+):(\d+)$/.exec(address) ?? [];
  return { host, port: port ? Number(port) : PRINTER_PORT };
}
