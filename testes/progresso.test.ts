/*
 * Drives the progress store against a fake storage whose fullness the test controls and, where
 * times matter, a clock it controls. State goes in through the store's own calls, seeded text or
 * an imported file, and comes back out through the getters, the exported file or the raw persisted
 * text, so memory and storage are checked apart. Several stores opened over one storage stand for
 * a reopened page or for two tabs. In those tests the order of opening and writing is the point: a
 * store opened before another one's write holds an outdated copy that must not win.
 */
import { describe, expect, test } from 'vitest';
import { criarProgresso, MAX_SIMULADOS } from '../public/src/progresso';
import type { RegistroSimulado } from '../public/src/tipos';

/**
 * The same string names the storage entry and fills the app field of an exported file, so a new
 * value would affect both saved progress and files already exported.
 */
const CHAVE = 'trevamo:progresso:v1';

/** Um armazenamento que pode encher, como o do navegador. */
function criarArmazenamento(inicial?: unknown) {
  const textos = new Map<string, string>();
  // Strings go in untouched so that broken JSON can be seeded; other values are serialised first.
  // With undefined the entry stays absent and getItem answers null, as on a first visit.
  if (inicial !== undefined)
    textos.set(CHAVE, typeof inicial === 'string' ? inicial : JSON.stringify(inicial));
  return {
    cheio: false,
    getItem: (chave: string) => textos.get(chave) ?? null,
    setItem(chave: string, texto: string) {
      // Fullness is read through this at each write, so a test can flip storage.cheio after the
      // stores are open, and setItem has to be called as a method of this object.
      if (this.cheio) throw new DOMException('cheio', 'QuotaExceededError');
      textos.set(chave, texto);
    },
    gravado: () => JSON.parse(textos.get(CHAVE) ?? 'null'),
  };
}

/** Um relógio que anda 1 ms a cada leitura, a partir de 1. */
function criarRelogio() {
  // The increment comes before the read, so the first three readings are 1, 2 and 3, and a stored
  // time tells which reading produced it.
  let agora = 0;
  return () => ++agora;
}

/**
 * The number becomes the date in milliseconds since 1970, so simulado(1) is dated
 * 1970-01-01T00:00:00.001Z. Different numbers give distinct records, and resto is spread last so
 * that it can replace any default.
 */
const simulado = (numero: number, resto = {}): RegistroSimulado => ({
  data: new Date(numero).toISOString(),
  acertos: 7,
  total: 10,
  pct: 70,
  segundos: 90,
  escopo: 'Supervisionados',
  ...resto,
});

const arquivo = (estado: unknown, app = CHAVE) => JSON.stringify({ app, exportadoEm: 1, estado });

test('o que foi marcado continua lá quando a página abre de novo', () => {
  const storage = criarArmazenamento();
  const antes = criarProgresso(storage, criarRelogio());
  antes.alternarConcluido('knn');
  antes.alternarConcluido('svm');
  antes.alternarRever('pca');
  antes.marcarVisto('knn');
  antes.marcarResolvido('knn-01');
  antes.salvarRascunho('knn-01', 'print(1)');
  // An empty draft is still a draft: it must come back as an empty string, while knn-03, never
  // saved, gives null.
  antes.salvarRascunho('knn-02', '');
  antes.responderQuestao('knn-q1', true);
  // The second answer replaces the first, so only acertou: false survives.
  antes.responderQuestao('knn-q1', false);
  antes.registrarSimulado(simulado(1));

  // Nothing is shared with the first store except the storage, so whatever this one returns went
  // through the persisted text.
  const depois = criarProgresso(storage);
  // Most recent first: svm was marked at reading 2 and knn at reading 1.
  expect(depois.listaConcluidos()).toEqual([
    { id: 'svm', em: 2 },
    { id: 'knn', em: 1 },
  ]);
  expect(depois.listaRever()).toEqual([{ id: 'pca', em: 3 }]);
  expect([depois.visto('knn'), depois.visto('svm'), depois.ultimoVisto()]).toEqual([true, false, 'knn']);
  expect([depois.resolvido('knn-01'), depois.resolvido('knn-02')]).toEqual([true, false]);
  // The method is handed to map bare, so it must work without this and ignore the index and array
  // that map also passes.
  expect(['knn-01', 'knn-02', 'knn-03'].map(depois.rascunho)).toEqual(['print(1)', '', null]);
  expect([depois.questao('knn-q1'), depois.questao('knn-q2')]).toEqual([{ acertou: false }, null]);
  expect(depois.simulados()).toEqual([simulado(1)]);
});

test('alternar duas vezes não deixa marca', () => {
  const storage = criarArmazenamento();
  // A clock stuck at 0 gives the mark a falsy time, so being marked has to depend on the entry
  // existing and not on its value.
  const progresso = criarProgresso(storage, () => 0);
  expect([progresso.alternarRever('knn'), progresso.paraRever('knn')]).toEqual([true, true]);
  expect([progresso.alternarRever('knn'), progresso.paraRever('knn')]).toEqual([false, false]);
  // Removing a mark deletes its key; no false or null value is left behind.
  expect(storage.gravado().rever).toEqual({});
});

test('o histórico guarda os simulados mais novos', () => {
  const progresso = criarProgresso(criarArmazenamento());
  // The bound is inclusive, so one record more than the limit goes in: with a limit of 20, numbers
  // 0 to 20 make 21 records and simulado(0) falls out.
  for (let i = 0; i <= MAX_SIMULADOS; i++) progresso.registrarSimulado(simulado(i));
  expect(progresso.simulados()).toHaveLength(20);
  expect(progresso.simulados()[0]).toEqual(simulado(20));
  expect(progresso.simulados().at(-1)).toEqual(simulado(1));
});

describe('armazenamento com defeito', () => {
  test('sem armazenamento, vale a memória', () => {
    const recusa = () => {
      throw new DOMException('não', 'SecurityError');
    };
    // Covers both having no storage at all and having one that throws on reading as well as on
    // writing. Neither opening the store nor marking may let the exception out.
    for (const storage of [null, { getItem: recusa, setItem: recusa }]) {
      const progresso = criarProgresso(storage);
      progresso.alternarConcluido('knn');
      expect(progresso.concluido('knn')).toBe(true);
    }
  });

  test('o que não coube é gravado assim que couber, junto com o que outra aba gravou', () => {
    const storage = criarArmazenamento();
    // Both stores open while the storage is empty, so neither has seen the other's marks when it
    // writes.
    const [a, b] = [criarProgresso(storage), criarProgresso(storage)];
    storage.cheio = true;
    a.marcarResolvido('knn-01');
    storage.cheio = false;
    b.marcarResolvido('knn-02');
    // This write has to merge three sources: knn-01, which failed to be stored and lived only in
    // the memory of a, knn-02, written meanwhile by b, and the new knn-03.
    a.marcarResolvido('knn-03');
    expect(storage.gravado().resolvidos).toEqual({ 'knn-01': true, 'knn-02': true, 'knn-03': true });
  });

  // The first two do not parse; null, a list and a number parse but are not a record; the last is
  // a record with no fields. The toggle at the end shows that the store still works afterwards.
  test.each(['', 'isto não é JSON', 'null', '[]', '3', '{}'])('texto gravado %j: começa vazio', (texto) => {
    const progresso = criarProgresso(criarArmazenamento(texto));
    expect(progresso.simulados()).toEqual([]);
    expect(progresso.ultimoVisto()).toBeNull();
    expect(progresso.alternarConcluido('knn')).toBe(true);
  });
});

/** Cada campo com uma parte boa e outra de forma errada. */
const TORTO = `{
  "vistos": ["knn"],
  "concluidos": { "knn": 5, "svm": "ontem", "pca": null, "rag": 1e300, "__proto__": { "polui": 1 }, "constructor": 1 },
  "rever": null,
  "resolvidos": { "knn-01": true, "knn-02": 1 },
  "rascunhos": { "knn-01": "x = 1", "knn-02": 7 },
  "questoes": { "knn-q1": { "acertou": true }, "knn-q2": true, "knn-q3": {} },
  "simulados": [null, "7/10", { "data": "ontem", "acertos": 3, "total": 4, "escopo": "A" }, { "data": "2025-01-02T10:00:00.000Z", "acertos": 3, "total": 4, "escopo": "A" }],
  "ultimo": 3
}`;
/**
 * What must survive of the text above. A time needs more than being a number, since 1e300 is
 * dropped, and constructor goes although its value 1 would be a valid time, so names count too. A
 * resolved mark has to be exactly true, not 1. A simulado needs a readable date but may lack pct
 * and segundos.
 */
const ENDIREITADO = {
  vistos: {},
  concluidos: { knn: 5 },
  rever: {},
  resolvidos: { 'knn-01': true },
  rascunhos: { 'knn-01': 'x = 1' },
  questoes: { 'knn-q1': { acertou: true } },
  simulados: [{ data: '2025-01-02T10:00:00.000Z', acertos: 3, total: 4, escopo: 'A' }],
  ultimo: null,
};

test('campos de outra forma ficam de fora, e o resto é aproveitado', () => {
  const aberto = criarProgresso(criarArmazenamento(TORTO));
  expect(JSON.parse(aberto.exportar()).estado).toEqual(ENDIREITADO);

  const importado = criarProgresso(criarArmazenamento());
  // The text is spliced in raw because JSON.parse turns "__proto__" into an ordinary key, which an
  // object literal would not. The result 1 matches the single valid entry in concluidos, although
  // a draft, an answer and a simulado come in as well.
  expect(importado.importar(`{"app":"${CHAVE}","estado":${TORTO}}`)).toBe(1);
  expect(JSON.parse(importado.exportar()).estado).toEqual(ENDIREITADO);
});

test('campos que esta versão não conhece são levados adiante, mas não importados', () => {
  const storage = criarArmazenamento({ metas: [1] });
  const progresso = criarProgresso(storage);
  // metas is already in storage and has to outlive the import, whereas planos exists only in the
  // file and must not reach storage.
  progresso.importar(arquivo({ planos: [2] }));
  expect(storage.gravado()).toMatchObject({ metas: [1] });
  expect(storage.gravado()).not.toHaveProperty('planos');
});

describe('duas abas sobre o mesmo armazenamento', () => {
  function abrirDuas() {
    const storage = criarArmazenamento();
    // One clock serves all three stores. The setup uses readings 1 and 2, so the first mark made
    // by either tab gets 3.
    const relogio = criarRelogio();
    const inicial = criarProgresso(storage, relogio);
    inicial.alternarConcluido('knn');
    inicial.alternarRever('knn');
    return [criarProgresso(storage, relogio), criarProgresso(storage, relogio), storage] as const;
  }

  test('nenhuma apaga o que a outra gravou', () => {
    const [a, b, storage] = abrirDuas();
    a.alternarConcluido('svm');
    b.salvarRascunho('knn-01', 'b');
    a.responderQuestao('knn-q1', true);
    b.registrarSimulado(simulado(1));
    // Here a has not written since b added its record, yet the new one must land on top of that
    // record instead of replacing the list.
    a.registrarSimulado(simulado(2));
    expect(storage.gravado()).toMatchObject({
      concluidos: { knn: 1, svm: 3 },
      rascunhos: { 'knn-01': 'b' },
      questoes: { 'knn-q1': { acertou: true } },
      simulados: [simulado(2), simulado(1)],
    });
  });

  test('uma marca tirada numa não volta pela outra', () => {
    const [a, b, storage] = abrirDuas();
    a.alternarConcluido('knn');
    // b loaded knn as concluded before a removed it. Writing an unrelated field must not carry
    // that old mark back into storage, and b itself has to notice the removal.
    b.alternarRever('svm');
    expect(storage.gravado().concluidos).toEqual({});
    expect(b.concluido('knn')).toBe(false);
  });

  test('o mesmo clique nas duas não se desfaz', () => {
    const [a, b, storage] = abrirDuas();
    // b still shows svm unmarked when it is clicked, so the click means marking, even though a has
    // already stored the mark. Toggling the stored value instead would undo it. The time stays 3,
    // from the first click.
    expect([a.alternarConcluido('svm'), b.alternarConcluido('svm')]).toEqual([true, true]);
    expect([a.alternarRever('knn'), b.alternarRever('knn')]).toEqual([false, false]);
    expect(storage.gravado()).toMatchObject({ concluidos: { knn: 1, svm: 3 }, rever: {} });
  });

  test('as listas e o arquivo exportado trazem o que a outra gravou', () => {
    const [a, b] = abrirDuas();
    a.alternarRever('svm');
    // b has written nothing since opening, so reading the list must itself pick up the change. svm
    // has time 3 and knn time 2, hence the order.
    expect(b.listaRever().map(({ id }) => id)).toEqual(['svm', 'knn']);
    a.alternarRever('pca');
    expect(JSON.parse(b.exportar()).estado.rever).toHaveProperty('pca');
  });
});

describe('levar o progresso para outro aparelho', () => {
  test('o arquivo tem a chave, a hora e o registro inteiro', () => {
    const progresso = criarProgresso(criarArmazenamento(), () => 42);
    progresso.alternarConcluido('knn');
    // Compared as text, so the order of the fields and the presence of empty ones are part of what
    // is checked. The fixed clock supplies both 42s.
    expect(progresso.exportar()).toBe(
      `{"app":"${CHAVE}","exportadoEm":42,"estado":{"vistos":{},"concluidos":{"knn":42},"rever":{},` +
        '"resolvidos":{},"rascunhos":{},"questoes":{},"simulados":[],"ultimo":null}}',
    );
    // Importing one's own export adds nothing, so the count of new entries is 0.
    expect(progresso.importar(progresso.exportar())).toBe(0);
  });

  test('importar soma sem trocar o que já estava aqui', () => {
    const atual = {
      vistos: { knn: true },
      concluidos: { knn: 10, svm: 10 },
      rascunhos: { 'knn-01': 'daqui' },
      questoes: { 'knn-q1': { acertou: false } },
      simulados: Array.from({ length: 15 }, (_, i) => simulado(i)),
      ultimo: 'knn',
    };
    // Ten records, all dated after the fifteen already present, to overflow the limit of 20.
    const vindos = Array.from({ length: 10 }, (_, i) => simulado(100 + i));
    const storage = criarArmazenamento(atual);
    const novas = criarProgresso(storage).importar(
      arquivo({
        concluidos: { knn: 5, svm: 20, pca: 30, dbscan: 40 },
        rascunhos: { 'knn-01': 'de lá', 'knn-02': 'de lá' },
        questoes: { 'knn-q1': { acertou: true }, 'knn-q2': { acertou: true } },
        simulados: [simulado(3), ...vindos],
        ultimo: 'pca',
      }),
    );
    // Counts pca and dbscan, the concluded topics that were not here before; knn and svm already
    // were.
    expect(novas).toBe(2);
    // For a topic on both sides the earlier time wins: knn goes from 10 to 5 and svm stays at 10.
    // Drafts, answers and ultimo keep the local value. simulado(3) is a duplicate and is skipped;
    // the 15 local records stay and leave room for the first 5 of the 10 arriving, though those
    // are newer.
    expect(storage.gravado()).toMatchObject({
      vistos: { knn: true },
      concluidos: { knn: 5, svm: 10, pca: 30, dbscan: 40 },
      rascunhos: { 'knn-01': 'daqui', 'knn-02': 'de lá' },
      questoes: { 'knn-q1': { acertou: false }, 'knn-q2': { acertou: true } },
      simulados: [...atual.simulados, ...vindos.slice(0, 5)],
      ultimo: 'knn',
    });
  });

  test.each([
    ['não é JSON', 'olá', SyntaxError],
    ['outro aplicativo', arquivo({}, 'trevamo:progresso:v2'), 'Este arquivo não é um progresso deste curso.'],
    ['sem o registro', arquivo([]), 'Este arquivo não é um progresso deste curso.'],
    ['vazio', 'null', 'Este arquivo não é um progresso deste curso.'],
  ])('recusa um arquivo que %s e não muda nada', (_, texto, erro) => {
    const storage = criarArmazenamento({ concluidos: { knn: 1 } });
    expect(() => criarProgresso(storage).importar(texto)).toThrow(erro);
    // The stored object is still the bare one that was seeded, so neither opening the store nor
    // the refused import rewrote it with the other fields filled in.
    expect(storage.gravado()).toEqual({ concluidos: { knn: 1 } });
  });
});

test('uma data infinita num arquivo importado não apaga a marca que já havia', () => {
  const progresso = criarProgresso(null, () => 5);
  progresso.alternarConcluido('knn');
  // Written as text because JSON.stringify would turn an infinity into null. -1e999 parses to
  // -Infinity, which would beat 5 under the rule that the earlier time wins.
  progresso.importar('{"app":"trevamo:progresso:v1","estado":{"concluidos":{"knn":-1e999}}}');
  expect(progresso.listaConcluidos()).toEqual([{ id: 'knn', em: 5 }]);
});
