import { vi } from 'vitest';

/** Espera que um processo acabe; falha se ele continuar vivo. */
export async function acabar(pid: number) {
  await vi.waitUntil(() => !vivo(pid), { timeout: 10_000, interval: 50 });
}

function vivo(pid: number): boolean {
  try {
    return process.kill(pid, 0);
  } catch {
    return false;
  }
}
