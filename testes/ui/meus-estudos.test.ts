/*
 * Exercises the page of marked lessons: its two lists, the download of the progress and the import
 * of a file. `abrir` mounts it and returns functions that query the page again, so they can be
 * called before and after a click. The hooks at the end of the file undo spies, fake timers and
 * replaced globals, which the download test changes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import { montarMeusEstudos } from '../../public/src/ui/meus-estudos';
import { areas, desafios } from '../topicos-de-teste';

/**
 * Noon in local time on 2 January 2025, as month 0 is January. Read back in local time it is the
 * same day in whatever zone the tests run, so the expected dates do not vary.
 */
const DIA = new Date(2025, 0, 2, 12).getTime();

function abrir(progresso = criarProgresso(null, () => DIA)) {
  const tela = document.createElement('div');
  document.body.replaceChildren(tela);
  const aoMarcar = vi.fn();
  montarMeusEstudos(tela, { areas, desafios, progresso, aoMarcar });
  const botao = (texto: string) =>
    [...tela.querySelectorAll('button')].find((b) => b.textContent?.includes(texto))!;
  return {
    progresso,
    aoMarcar,
    botao,
    itens: () => [...tela.querySelectorAll('li')].map((li) => li.textContent),
    titulos: () => [...tela.querySelectorAll('h2')].slice(0, 2).map((h2) => h2.textContent),
    aviso: () => tela.querySelector('[role=status]')!.textContent,
    seletor: tela.querySelector('input')!,
  };
}

test('os botões mudam as listas e avisam o menu', () => {
  const progresso = criarProgresso(null, () => DIA);
  progresso.alternarConcluido('projeto-zero');
  progresso.alternarRever('svm');
  // An id that no topic has stays in the progress, but the title below still counts only one
  // lesson.
  progresso.alternarRever('licao-que-saiu-do-curso');
  const { aoMarcar, botao, itens, titulos } = abrir(progresso);
  const noDesafio = '✔Projeto do zeroDesafios · concluída em 02/01/2025';
  expect(titulos()).toEqual(['🔖 Para rever (1)', '✔ Concluídas (1)']);
  expect(itens()).toEqual([
    '🔖SVM (Máquina de Vetores de Suporte)Machine Learning · Supervisionados · marcada em 02/01/2025✔ Já revisei',
    `${noDesafio}🔖 Rever depois`,
  ]);

  botao('Já revisei').click();
  expect(titulos()).toEqual(['🔖 Para rever (0)', '✔ Concluídas (1)']);
  // The button that was pressed leaves with its item, so the focus goes to the heading of the list
  // instead of being lost.
  expect(document.activeElement?.textContent).toBe('🔖 Para rever (0)');
  botao('Rever depois').click();
  expect(itens()).toEqual([
    '🔖Projeto do zeroDesafios · marcada em 02/01/2025✔ Já revisei',
    `${noDesafio}🔖 na lista para rever`,
  ]);
  expect(aoMarcar).toHaveBeenCalledTimes(2);
});

test('o arquivo baixado leva o nome do dia em UTC', () => {
  // 23:30 at three hours behind UTC is 02:30 of the next day in UTC, which is why the file name
  // says the 3rd.
  vi.useFakeTimers({ now: Date.parse('2025-01-02T23:30:00-03:00') });
  const clicados: HTMLAnchorElement[] = [];
  // Collects the link instead of following it. It has to be a `function`, since an arrow would not
  // receive the clicked element as `this`.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    clicados.push(this);
  });
  const liberar = vi.fn();
  vi.stubGlobal('URL', { createObjectURL: () => 'blob:x', revokeObjectURL: liberar });

  const { botao, aviso } = abrir();
  botao('Baixar').click();
  expect(clicados[0]!.download).toBe('meu-progresso-2025-01-03.json');
  expect(aviso()).toMatch(/^Arquivo baixado\./);
  expect(liberar).not.toHaveBeenCalled();
  // The address of the blob is released one second later, not right after the click, when the
  // download may still need it.
  vi.advanceTimersByTime(1000);
  expect(liberar).toHaveBeenCalledWith('blob:x');
});

test('importar junta as lições e conta o que falhou', async () => {
  const deLa = criarProgresso(null);
  deLa.alternarConcluido('svm');
  deLa.alternarConcluido('correlacao');
  const setItem = vi.fn();
  const { aoMarcar, titulos, aviso, seletor } = abrir(criarProgresso({ getItem: () => null, setItem }));
  const importar = async (texto: string) => {
    const antes = aviso();
    const arquivo = { text: async () => texto };
    // `files` normally takes only a real FileList, so an own property hides it on this element.
    // Without `configurable`, the second import could not define it again.
    Object.defineProperty(seletor, 'files', { value: [arquivo], configurable: true });
    seletor.dispatchEvent(new Event('change'));
    // Waits for the notice to change, so two imports in a row must end in different messages;
    // repeating one would wait until the timeout.
    await vi.waitFor(() => expect(aviso()).not.toBe(antes));
    return aviso();
  };

  expect(await importar(deLa.exportar())).toBe(
    'Progresso importado: 2 lição(ões) concluída(s) a mais. Nada do que já estava aqui foi apagado.',
  );
  expect(titulos()[1]).toBe('✔ Concluídas (2)');
  expect(aoMarcar).toHaveBeenCalledOnce();
  // The same file again adds nothing, as both lessons are already concluded here.
  expect(await importar(deLa.exportar())).toMatch(/^Progresso importado: 0 /);
  expect(await importar('{}')).toBe('Não deu para importar: Este arquivo não é um progresso deste curso.');
  expect(await importar('{')).toMatch(/^Não deu para importar: o arquivo está incompleto/);

  // From here on the storage refuses to write, and the notice must say so even though the file
  // itself is valid.
  setItem.mockImplementation(() => {
    throw new DOMException('cheio', 'QuotaExceededError');
  });
  expect(await importar(deLa.exportar())).toContain('não conseguiu guardar');
});

// Hooks count for the whole file even when declared after the tests. Cleaning up in `afterEach`
// also covers a test that fails halfway, which would otherwise leave its fake clock and `URL` to
// the next one.
beforeEach(() => vi.restoreAllMocks());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
