/*
 * Holds Python source as strings, for use around the student's code. APOIO reads the JSON file
 * itself and cuts its own reference chunks, so the expected scores don't depend on the student's
 * variables; only _rrf_notas calls the student's two searches, looked up by name at call time. Its
 * order matters: chunks give the texts, these give the vocabulary, and that is subtracted from the
 * question words to leave the leak markers. The leading underscore is a rule, since _vazou skips
 * such names and would otherwise inspect the reference data too. TRECHOS needs APOIO to have run
 * first.
 */
import { py } from '../../texto';

/**
 * The step solutions use json, re and np without importing them, so these three lines have to run
 * before them; TfidfVectorizer is imported by the step that needs it. APOIO imports the same
 * modules again under underscored aliases, so a student who reuses a name such as np for something
 * else doesn't break the checks. A module added here is visible to student code, but the helpers
 * below would still need their own alias for it.
 */
export const SETUP = py`
  import json
  import re
  import numpy as np
`;

/** O que as checagens de todas as etapas usam: os trechos e as notas de referência e a busca por vazamentos. */
export const APOIO = py`
  import json as _json
  import re as _re
  import numpy as _np

  with open('/dados/central-ajuda.json', encoding='utf-8') as _arquivo:
      _dados = _json.load(_arquivo)

  def _janelas():
      janelas = []
      for artigo in _dados['artigos']:
          palavras = artigo['texto'].split()
          for inicio in range(0, len(palavras), 60):
              texto = artigo['titulo'] + ': ' + ' '.join(palavras[inicio:inicio + 80])
              janelas.append({'doc': artigo['id'], 'texto': texto})
              if inicio + 80 >= len(palavras):
                  break
      return janelas

  _REF = _janelas()
  _TEXTOS = [trecho['texto'] for trecho in _REF]

  # Juntas, estas perguntas distinguem as três buscas: nenhuma passa no lugar de outra.
  _PERG = [
      'Por quanto tempo posso pagar o código do Pix?',
      'Posso trocar o tênis por outro tamanho?',
      'Onde vejo por onde anda o pedido que já saiu do depósito?',
  ]

  def _palavras(texto):
      return _re.findall(r'\w+', texto.lower())

  _vocab_artigos = {palavra for texto in _TEXTOS for palavra in _palavras(texto)}

  # O começo das palavras: um índice pode guardar só o radical delas.
  def _comecos(palavras):
      return {palavra[:5] for palavra in palavras}

  # Começos de palavras longas que só as perguntas do golden set têm. Alguns podem ter entrado num índice por
  # outro caminho, como uma lista de sinônimos; quase todos juntos denunciam o vazamento.
  _COMECOS = _comecos(_vocab_artigos)
  _MARCAS = _comecos(palavra for item in _dados['golden'] for palavra in _palavras(item['pergunta'])
                     if len(palavra) >= 6) - _COMECOS

  def _textos_de(v):
      textos = []
      for item in v if isinstance(v, (list, tuple)) else []:
          if isinstance(item, dict):
              item = item.get('texto')
          elif isinstance(item, (list, tuple)) and all(isinstance(parte, str) for parte in item):
              # Uma lista de palavras, ou um id e o seu texto. Pergunta e resposta, lado a lado, não são um índice.
              item = ' '.join(item) if sum(' ' in parte for parte in item) <= 1 else None
          if isinstance(item, str):
              textos.append(item)
      return textos

  # Um índice tem também as palavras dos artigos e, se for uma lista, ao menos um texto longo por artigo. A lista
  # das perguntas não tem, nem a dos erros da busca.
  def _indice_vazou(v):
      vocabulario = getattr(v, 'vocabulary_', None)
      if not isinstance(vocabulario, dict):
          textos = _textos_de(v)
          if sum(len(texto.split()) >= 30 for texto in textos) < len(_dados['artigos']):
              return False
          vocabulario = _palavras(' '.join(textos))
          juntos = ' '.join(vocabulario)
          if any(' '.join(_palavras(item['pergunta'])) in juntos for item in _dados['golden']):
              return True
      vistos = _comecos(vocabulario)
      return len(vistos & _MARCAS) > len(_MARCAS) * 2 / 3 and len(vistos & _COMECOS) > len(_COMECOS) / 2

  # O índice pode estar numa variável ou guardado dentro de um objeto do estudante.
  def _vazou():
      for nome, valor in list(globals().items()):
          if nome.startswith('_'):
              continue
          atributos = [] if callable(valor) else list(getattr(valor, '__dict__', {}).values())
          if any(_indice_vazou(v) for v in [valor, *atributos]):
              return True
      return False

  # Os k índices têm as k maiores notas, em ordem. Entre notas iguais, qualquer ordem vale.
  def _topo(indices, notas, k):
      indices = [int(i) for i in indices]
      if len(indices) != k or len(set(indices)) != k:
          return False
      obtidas = _np.asarray(notas)[indices]
      em_ordem = (obtidas[:-1] >= obtidas[1:] - 1e-12).all()
      return em_ordem and _np.allclose(obtidas, _np.sort(notas)[::-1][:k])

  def _bm25_notas(pergunta, k1=1.5, b=0.75):
      tokens = [_palavras(texto) for texto in _TEXTOS]
      tamanhos = _np.array([len(lista) for lista in tokens])
      notas = _np.zeros(len(tokens))
      for palavra in set(_palavras(pergunta)) & _vocab_artigos:
          tf = _np.array([lista.count(palavra) for lista in tokens])
          df = (tf > 0).sum()
          idf = _np.log((len(tokens) - df + 0.5) / (df + 0.5) + 1)
          notas += idf * tf * (k1 + 1) / (tf + k1 * (1 - b + b * tamanhos / tamanhos.mean()))
      return notas

  # Confere a combinação das duas buscas do estudante, mesmo que elas não sejam iguais às da referência.
  def _rrf_notas(pergunta):
      notas = _np.zeros(len(_REF))
      for busca in (buscar_tfidf, buscar_bm25):
          for posicao, i in enumerate(busca(pergunta, 20), start=1):
              notas[int(i)] += 1 / (60 + posicao)
      return notas
`;

/** Para as etapas em que as funções do estudante leem `trechos`: ele pode ter dado outro uso ao nome depois de escrevê-las. */
export const TRECHOS = py`
  if _textos_de(globals().get('trechos')) != _TEXTOS:
      trechos = _REF
`;
