import { labs } from '../public/src/labs/index';

/** A página em que `foto.ts` fotografa um laboratório sozinho, no cartão em que a aba do tópico o põe. */
const id = new URL(location.href).searchParams.get('id') ?? '';
const cartao = document.querySelector<HTMLElement>('section.lab')!;
const carregar = labs[id];
if (carregar) (await carregar()).montar(cartao);
else console.error(`Não há laboratório "${id}" em public/src/labs.`);
