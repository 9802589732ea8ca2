/*
 * Five Python exercises written as plain data, from guessing a task by its column values to
 * choosing a production model with the one-standard-deviation rule. Nothing is calculated in
 * TypeScript: each entry holds the statement, the Python that prepares the variables, a template,
 * a hint and a model solution. The solutions read names they never define, such as colunas, X or
 * ranking, so a case's setup has to run before them in the same namespace. Where the exercise has
 * its own setup, that one comes even earlier, because the cases call the _gerar it defines. The
 * sample output in a statement is either the first case's result or, where the text says so,
 * output from other data.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Shared by the template and the solution of aml-03, so the student starts with exactly the names
 * the solution uses, and a model added to that ranking needs its import added just once, here. The
 * value spans six lines and is inserted into indented py blocks; Python accepts it only if all six
 * end up at the same indentation as the code around them.
 */
const IMPORTACOES_DO_RANKING = py`
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import cross_val_score
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler
  from sklearn.tree import DecisionTreeClassifier
`;

/**
 * The cases probe the edges of each rule. In aml-01, nota has exactly 20 distinct values and is
 * still classificacao, while cidade has 30 and gets there through its one string. In aml-02, the
 * first case gives a deviation of 0.05, z = 2, p = 0.0228 and 0.3689. In aml-04, the leaking
 * column falls as y rises in two cases, so its raw AUC is near 0 and only max(a, 1 - a) finds it;
 * the third flips the sign. In aml-05, 0.875 - 0.125 is exactly 0.750 in binary, so arvore passes
 * only because the test is >=.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'aml-01',
    titulo: 'Deduzir a tarefa pela coluna',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um AutoML adivinha a tarefa olhando os valores da coluna que você quer prever. Já existe <code>colunas</code>, um
        dicionário que leva o nome de cada coluna à lista dos seus valores. A regra é:
      </p>
      <ul>
        <li>
          <code>classificacao</code>, se algum valor é um texto (<code>str</code>) ou se há no máximo 20 valores distintos;
        </li>
        <li><code>regressao</code>, nos outros casos.</li>
      </ul>
      <p>
        Para cada coluna, na ordem do dicionário, imprima <code>nome: tarefa</code>. No primeiro caso, <code>plano</code>
        tem dois textos e <code>preco</code> tem os inteiros de 0 a 29. Sai:
      </p>
      ${codigo('plano: classificacao\npreco: regressao')}
    `,
    setup: '',
    casos: [
      { setup: "colunas = {'plano': ['basico', 'premium'], 'preco': list(range(30))}" },
      {
        setup: py`
          colunas = {
              'nota': list(range(1, 21)) * 3,
              'cep': list(range(30000, 30040)),
              'cidade': list(range(101, 130)) + ['exterior'],
              'ativo': [0, 1] * 20,
          }
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for nome, valores in colunas.items():
          pass  # Decida a tarefa e imprima
    `,
    dica: 'any(isinstance(v, str) for v in valores) diz se há algum texto, e len(set(valores)) conta os valores distintos.',
    solucao: py`
      for nome, valores in colunas.items():
          tem_texto = any(isinstance(v, str) for v in valores)
          tarefa = 'classificacao' if tem_texto or len(set(valores)) <= 20 else 'regressao'
          print(f'{nome}: {tarefa}')
    `,
  },
  {
    id: 'aml-02',
    titulo: 'A chance de um falso campeão',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Você testa <code>N</code> modelos que não sabem nada. O problema tem duas classes equilibradas, e a validação,
        <code>n</code> exemplos. Qual é a chance de pelo menos um passar da acurácia <code>limite</code> por pura sorte? As
        três variáveis já existem. Suponha modelos independentes e use a aproximação normal:
      </p>
      <ol>
        <li>o desvio padrão da acurácia de um chute é √(0,25 / n);</li>
        <li>z = (limite − 0,5) / desvio;</li>
        <li>a chance de um modelo passar é p = 1 − Φ(z), com Φ(z) = 0,5 · (1 + erf(z / √2));</li>
        <li>a chance de pelo menos um passar é 1 − (1 − p)ᴺ.</li>
      </ol>
      <p>
        A função erf é <code>math.erf</code>. Imprima p e, na outra linha, a resposta, com 4 casas decimais. Arredonde só
        ao imprimir. Com N = 20, n = 100 e limite 0,6, sai:
      </p>
      ${codigo('0.0228\n0.3689')}
    `,
    setup: '',
    casos: [{ setup: 'N, n, limite = 20, 100, 0.6' }, { setup: 'N, n, limite = 300, 500, 0.55' }],
    tolerancia: 0.0001,
    template: py`
      import math

      # Calcule p e a chance de pelo menos um passar do limite
    `,
    dica: 'phi = 0.5 * (1 + math.erf(z / math.sqrt(2))) é a área à esquerda de z. Não troque N, os modelos, por n, os exemplos.',
    solucao: py`
      import math

      desvio = math.sqrt(0.25 / n)
      z = (limite - 0.5) / desvio
      phi = 0.5 * (1 + math.erf(z / math.sqrt(2)))
      p = 1 - phi
      print(f'{p:.4f}')
      print(f'{1 - (1 - p) ** N:.4f}')
    `,
  },
  {
    id: 'aml-03',
    titulo: 'Seu primeiro ranking',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> e <code>y</code>. Compare três modelos com
        <code>cross_val_score(modelo, X, y, cv=5, scoring='roc_auc')</code>:
      </p>
      <ul>
        <li><code>logistica</code>: <code>make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))</code>;</li>
        <li><code>arvore</code>: <code>DecisionTreeClassifier(max_depth=4, random_state=0)</code>;</li>
        <li><code>floresta</code>: <code>RandomForestClassifier(n_estimators=50, random_state=0)</code>.</li>
      </ul>
      <p>
        Imprima uma linha por modelo, da maior AUC média para a menor: o nome, um espaço e a média com 3 casas decimais.
        Com outros dados, sairia:
      </p>
      ${codigo('logistica 0.874\nfloresta 0.861\narvore 0.790')}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      def _gerar(seed):
          return make_classification(n_samples=500, n_features=10, n_informative=5, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(1)' }, { setup: 'X, y = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      ${IMPORTACOES_DO_RANKING}

      # Avalie os três modelos e imprima o ranking
    `,
    dica: 'Guarde as médias num dicionário, pelo nome. sorted(medias.items(), key=lambda par: par[1], reverse=True) dá os pares do melhor para o pior.',
    solucao: py`
      ${IMPORTACOES_DO_RANKING}

      modelos = {
          'logistica': make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000)),
          'arvore': DecisionTreeClassifier(max_depth=4, random_state=0),
          'floresta': RandomForestClassifier(n_estimators=50, random_state=0),
      }
      medias = {nome: cross_val_score(modelo, X, y, cv=5, scoring='roc_auc').mean()
                for nome, modelo in modelos.items()}
      for nome, media in sorted(medias.items(), key=lambda par: par[1], reverse=True):
          print(f'{nome} {media:.3f}')
    `,
  },
  {
    id: 'aml-04',
    titulo: 'Qual coluna entrega a resposta?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem o DataFrame <code>tabela</code>, só com números, e a resposta <code>y</code>. Uma das colunas é um
        vazamento. Para achá-la, meça a AUC de cada coluna sozinha, com <code>a = roc_auc_score(y, tabela[c])</code>, e
        fique com <code>max(a, 1 - a)</code>. O sentido da relação não importa: uma coluna que ordena tudo ao contrário
        também entrega a resposta.
      </p>
      <p>
        Imprima o nome da coluna de maior valor e, na outra linha, esse valor com 3 casas decimais. Com outros dados,
        sairia:
      </p>
      ${codigo('reembolso\n0.974')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, nome):
          r = np.random.RandomState(seed)
          y = r.randint(0, 2, 300)
          tabela = pd.DataFrame({f'x{i}': r.normal(size=300) + 0.3 * y for i in range(4)})
          tabela[nome] = -3 * y + r.normal(0, 0.5, 300)
          return tabela, y
    `,
    casos: [
      { setup: "tabela, y = _gerar(1, 'estorno')" },
      { setup: "tabela, y = _gerar(2, 'data_saida')" },
      { setup: "tabela, y = _gerar(3, 'multa')\ntabela['multa'] *= -1" },
    ],
    tolerancia: 0.001,
    template: py`
      from sklearn.metrics import roc_auc_score

      # Meça cada coluna sozinha e imprima a mais suspeita
    `,
    dica: 'Guarde os valores num dicionário, pelo nome da coluna. max(notas, key=notas.get) devolve o nome do maior.',
    solucao: py`
      from sklearn.metrics import roc_auc_score

      notas = {}
      for c in tabela.columns:
          a = roc_auc_score(y, tabela[c])
          notas[c] = max(a, 1 - a)

      suspeita = max(notas, key=notas.get)
      print(suspeita)
      print(f'{notas[suspeita]:.3f}')
    `,
  },
  {
    id: 'aml-05',
    titulo: 'Qual modelo vai para produção?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma financeira rodou um AutoML e recebeu o ranking dos modelos de crédito. A equipe
        precisa decidir o que vai para produção, e cada modelo a mais custa manutenção.
      </p>
      <p>
        Já existe <code>ranking</code>, uma lista de tuplas (nome, nota, desvio), do modelo mais simples ao mais complexo.
        Aplique a regra de um desvio padrão:
      </p>
      <ol>
        <li>o líder é o de maior nota (no empate, o primeiro da lista);</li>
        <li>o corte é a nota do líder menos o desvio do líder;</li>
        <li>o escolhido é o primeiro da lista com nota maior ou igual ao corte.</li>
      </ol>
      <p>
        Imprima, um por linha, o nome do líder, o corte com 3 casas decimais e o nome do escolhido. No primeiro caso, sai:
      </p>
      ${codigo('ensemble\n0.782\nlogistica')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ranking = [('logistica', 0.786, 0.006), ('arvore', 0.714, 0.031), ('floresta', 0.766, 0.015),
                     ('boosting', 0.782, 0.010), ('ensemble', 0.788, 0.006)]
        `,
      },
      {
        setup: py`
          ranking = [('logistica', 0.700, 0.010), ('arvore', 0.838, 0.020), ('floresta', 0.845, 0.012),
                     ('boosting', 0.850, 0.008), ('ensemble', 0.852, 0.009)]
        `,
      },
      {
        setup: py`
          ranking = [('logistica', 0.625, 0.050), ('arvore', 0.750, 0.030), ('floresta', 0.800, 0.040),
                     ('ensemble', 0.875, 0.125)]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      lider = max(ranking, key=lambda modelo: modelo[1])

      # Calcule o corte e escolha o modelo
    `,
    dica: 'O corte é lider[1] - lider[2]. Percorra o ranking na ordem em que ele veio e pare na primeira tupla com nota >= corte.',
    solucao: py`
      lider = max(ranking, key=lambda modelo: modelo[1])

      nome_do_lider, nota_do_lider, desvio_do_lider = lider
      corte = nota_do_lider - desvio_do_lider
      escolhido = next(nome for nome, nota, _ in ranking if nota >= corte)
      print(nome_do_lider)
      print(f'{corte:.3f}')
      print(escolhido)
    `,
  },
];
