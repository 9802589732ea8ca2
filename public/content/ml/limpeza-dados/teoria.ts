/*
 * Builds the whole lesson as one HTML template, in a function, so the figures, tables and
 * highlighted code are produced on each call. The prose and the figures tell the same results: the
 * figures take theirs from constants or project measures, while the prose has them typed, so a new
 * simulation touches both. The derivation of √(1 − p) prepares the figure on filling with the
 * mean, and the nine incomes of the worked example are the ones in the boxplot. The sections
 * follow the order of decisions: why a value is missing, how to fill it, what to fix before the
 * split, and what to watch in production.
 */
import { codigo, html, py } from '../../texto';
import { figuraCaixa, figuraImputacoes, figuraMecanismos, figuraMedia, figuraModelo } from './figuras';

/**
 * Builds a table with one header row and one body row per item of linhas; the first use, with
 * three titles and eight items, gives eight rows of three cells. Cells may carry their own tags,
 * such as code or strong, so special characters in them must already be written as HTML. The inner
 * arrays go to html without a join: in an ordinary template literal they would come out separated
 * by commas. The types do not check that a row has as many cells as titulos, so a short row leaves
 * the table uneven.
 */
const tabela = (titulos: string[], linhas: string[][]) => html`
  <table class="tabela">
    <thead><tr>${titulos.map((t) => html`<th>${t}</th>`)}</tr></thead>
    <tbody>${linhas.map((linha) => html`<tr>${linha.map((c) => html`<td>${c}</td>`)}</tr>`)}</tbody>
  </table>
`;

/**
 * Python shown to the reader, not run here. Its order matters. Columns are read as text because
 * the cleaning deletes dots: "R$ 2.350,00" becomes "2350,00", then 2350.0, but a number already
 * read as 85.5 would turn into 855. Texts and numbers are normalised before drop_duplicates, or
 * copies with another spelling would survive, and id_anuncio stays out of the key because it
 * differs between copies. Medians are learned after the split, inside the pipeline. The final
 * ceiling, with quartiles 3350 and 4650, would be 6600. A dollar sign followed by a brace would
 * start an interpolation in this template.
 */
const NO_SCIKIT = py`
  import numpy as np
  import pandas as pd
  from sklearn.compose import ColumnTransformer
  from sklearn.impute import SimpleImputer
  from sklearn.linear_model import Ridge
  from sklearn.model_selection import train_test_split
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import OneHotEncoder

  # 1. Regras fixas, antes de separar treino e teste
  df = pd.read_csv('anuncios.csv', dtype={'area': str, 'condominio': str, 'aluguel': str})
  for c in ['area', 'condominio', 'aluguel']:  # "R$ 2.350,00" vira 2350.0
      df[c] = pd.to_numeric(df[c].str.replace(r'[^0-9,]', '', regex=True).str.replace(',', '.'))
  for c in ['tipo', 'bairro']:  # "CASA " vira "casa"
      df[c] = df[c].str.strip().str.lower()
  df = df.drop_duplicates(['tipo', 'bairro', 'quartos', 'area', 'aluguel'])
  df['area'] = df['area'].replace(0, np.nan)
  df.loc[df['tipo'] == 'casa', 'condominio'] = 0
  df = df.drop(columns='id_anuncio')

  # 2. Por que falta? Compare o aluguel de quem informa e de quem não informa
  print(df.groupby(df['condominio'].isna())['aluguel'].mean())

  # 3. O que aprende com os dados, dentro do pipeline
  X_treino, X_teste, y_treino, y_teste = train_test_split(
      df.drop(columns='aluguel'), df['aluguel'], random_state=42)
  colunas = ColumnTransformer([
      # Os zeros das casas baixam a mediana do condomínio; num modelo linear, o indicador compensa
      ('num', SimpleImputer(strategy='median', add_indicator=True), ['area', 'condominio']),
      ('cat', OneHotEncoder(handle_unknown='ignore'), ['tipo', 'bairro']),
  ], remainder='passthrough')
  modelo = make_pipeline(colunas, Ridge(alpha=1.0)).fit(X_treino, y_treino)

  # Alternativas ao SimpleImputer
  from sklearn.experimental import enable_iterative_imputer
  from sklearn.impute import IterativeImputer, KNNImputer
  KNNImputer(n_neighbors=10)
  IterativeImputer(random_state=0, add_indicator=True)
  # HistGradientBoostingRegressor aceita NaN sem imputar

  # Um teto para a renda, em outra base: o limite vem do treino e vale para os dois
  q1, q3 = treino['renda'].quantile([0.25, 0.75])
  teto = q3 + 1.5 * (q3 - q1)
  treino['renda'] = treino['renda'].clip(upper=teto)
  teste['renda'] = teste['renda'].clip(upper=teto)
`;

// Os números das simulações saem de simulacoes.py.
export const teoria = () => html`
  <h2>O que é</h2>
  <p>Preparar dados é tudo o que se faz antes do modelo para que ele consiga aprender: limpar, selecionar, transformar, codificar, normalizar, enriquecer e criar features. No CRISP-DM, é a fase de preparação, que toma a maior parte de um projeto. Este tópico trata de limpeza, seleção e enriquecimento. O resto fica para os dois próximos: <a href="#/ml/transformacao-normalizacao/teoria">transformação</a> e <a href="#/ml/feature-engineering/teoria">feature engineering</a>.</p>
  <p class="destaque"><strong>Entra lixo, sai lixo</strong> (<em>garbage in, garbage out</em>). Um modelo simples com dados bem preparados costuma ganhar de um sofisticado com dados sujos.</p>
  <p>A limpeza tem um lado mecânico: tipos, textos, cópias. E tem um lado estatístico: o que fazer com o que falta e com o que parece errado. Os erros do primeiro lado aparecem na tela. Os do segundo entortam os resultados em silêncio, e é nele que vamos nos demorar.</p>

  <h2>Intuição</h2>
  <p>Oito problemas aparecem em quase toda base. Cada um tem um jeito de ser visto:</p>
  ${tabela(
    ['Problema', 'Como achar no pandas', 'Exemplo'],
    [
      ['Valores ausentes', '<code>df.isna().sum()</code>', 'renda em branco'],
      ['Ausentes disfarçados', "<code>df['area'].value_counts()</code>", 'área 0, idade −1, CEP 00000-000'],
      ['Duplicatas', '<code>df.duplicated(chave)</code>', 'o mesmo anúncio, com outro id'],
      [
        'Textos inconsistentes',
        "<code>df['cidade'].unique()</code>",
        '"BH", "Belo Horizonte", "belo horizonte "',
      ],
      ['Valores impossíveis', '<code>df.describe()</code>', 'idade de 230 anos'],
      [
        'Erros de digitação ou de unidade',
        "razão à mediana do grupo, com <code>groupby(…).transform('median')</code>",
        '85,5 m² digitado 855; valor em centavos',
      ],
      ['Outliers', '<code>df.boxplot()</code>, regra do IQR, z-score robusto', 'uma compra de R$ 50 mil'],
      ['Tipo errado', '<code>df.dtypes</code>', 'número lido como texto'],
    ],
  )}

  <h2>Valores ausentes</h2>
  <p>Há três caminhos. A escolha depende, acima de tudo, de por que o valor falta.</p>
  <ul>
    <li><strong>Apagar as linhas.</strong> Para calcular uma média, só é seguro quando a falta é totalmente ao acaso, como se explica a seguir. Numa regressão, basta que a falta não dependa do y, dados os x.</li>
    <li><strong>Apagar a coluna.</strong> Nenhuma porcentagem de ausentes decide isso. Compare, na validação, o modelo com e sem ela.</li>
    <li><strong>Imputar</strong>, isto é, preencher. Com a média, se os dados são simétricos. Com a mediana, se há cauda longa ou outliers. Com a moda, nas categorias. Com um valor fixo, quando a ausência quer dizer algo. Ou com a ajuda das outras colunas: a mediana do grupo, os k vizinhos, a imputação iterativa.</li>
  </ul>
  <p class="destaque">A média ou a mediana que preenche é calculada <strong>só no treino</strong> e depois aplicada ao teste. Um <code>SimpleImputer</code> dentro de um <code>Pipeline</code> já faz assim.</p>

  <h2>Por que falta: MCAR, MAR e MNAR</h2>
  <p>Em 1976, Donald Rubin deu nome aos três motivos pelos quais um valor falta:</p>
  ${tabela(
    ['Mecanismo', 'A chance de faltar depende de', 'Exemplo'],
    [
      ['<strong>MCAR</strong>, totalmente ao acaso', 'nada', 'o sistema perdeu algumas fichas'],
      [
        '<strong>MAR</strong>, ao acaso dadas as outras colunas',
        'outras colunas que você tem',
        'os jovens informam menos a renda',
      ],
      [
        '<strong>MNAR</strong>, não ao acaso',
        'o próprio valor que falta',
        'quem ganha muito esconde a renda',
      ],
    ],
  )}
  <p>Para ver a diferença, simulamos 100.000 clientes cuja renda cresce com a idade. Depois apagamos 30% das rendas, de cada um dos três jeitos.</p>
  ${figuraMecanismos()}
  <ul>
    <li><strong>MCAR:</strong> as linhas completas dão uma média de 5.342. Está certo, a menos do sorteio.</li>
    <li><strong>MAR:</strong> elas dão 5.753, 7,6% a mais. Os jovens ganham menos e faltam mais. Uma imputação que usa a idade volta a 5.350.</li>
    <li><strong>MNAR:</strong> elas dão 4.546, e a regressão na idade só chega a 4.690. A idade não sabe quem escondeu a renda por ser alta.</li>
  </ul>
  <p>Na prática, crie uma coluna que marca a falta e compare as outras colunas entre os dois grupos. No projeto guiado, os imóveis sem o condomínio informado têm aluguel médio de R$ 2.630. Os que informam, R$ 1.703. A falta não é totalmente ao acaso. Mas será MAR ou MNAR? Os dados não respondem, porque a resposta está nos valores que você não tem. Só quem conhece o processo sabe.</p>

  <h2>O preço de preencher com a média</h2>
  <p>Preencher com a média não muda a média. Muda o resto. Chame de p a fração que falta:</p>
  <ol>
    <li>Cada valor preenchido está exatamente na média, e soma zero aos desvios ao quadrado.</li>
    <li>A soma dos desvios fica igual, mas agora se divide por n, e não só pelos n<sub>obs</sub> observados:</li>
  </ol>
  <p class="formula">variância depois<br>= (n<sub>obs</sub> ÷ n) × s²<br>= (1 − p) × s²</p>
  <ol start="3">
    <li>A covariância com outra coluna encolhe pelo mesmo fator, pelo mesmo motivo.</li>
    <li>A correlação divide a covariância pelos dois desvios padrão, e só um deles encolheu, por √(1 − p). Sobra:</li>
  </ol>
  <p class="formula">correlação depois<br>= √(1 − p) × correlação</p>
  <p>Com 36% faltando, √0,64 = 0,8. Uma correlação de 0,50 vira 0,40, e o desvio padrão perde 20%. E isso no MCAR, o caso mais benigno.</p>
  ${figuraMedia()}
  <p>A simulação, com 30% faltando, deu 0,836 no desvio padrão e 0,837 na correlação. A conta previa 0,837. No projeto guiado faltam 8,6% das áreas, e a variância caiu para 0,914 do que era: 1 − p. A imputação por regressão erra para o outro lado. Os valores preenchidos caem todos em cima da reta, e a correlação sobe. Por isso existem a imputação estocástica, que soma um ruído, e a múltipla, que repete o sorteio várias vezes.</p>
  <p class="destaque">Para <strong>prever</strong>, esse encolhimento atrapalha pouco. Para <strong>descrever</strong>, ele mente: relatórios, médias por região, correlações para a diretoria. Não calcule estatísticas de negócio numa coluna imputada.</p>

  <h2>Imputar usando as outras colunas</h2>
  <p>Do mais simples ao mais trabalhoso:</p>
  <ul>
    <li><strong>A mediana do grupo.</strong> No projeto, o erro da área preenchida caiu de 48,1 m², com a mediana de todos, para 11,4 m². As kitnets faltam mais e são menores que a média.</li>
    <li><strong><code>KNNImputer</code></strong>: usa as linhas mais parecidas, como o <a href="#/ml/knn">k-NN</a>. Ponha as colunas na mesma escala antes.</li>
    <li><strong><code>IterativeImputer</code></strong>: prevê cada coluna a partir das outras, em rodadas. É a ideia do MICE. No scikit-learn ainda é experimental e pede uma importação especial.</li>
    <li><strong>Não imputar.</strong> O <code>HistGradientBoosting</code> aceita NaN: em cada corte, experimenta mandar os ausentes para a esquerda e para a direita.</li>
  </ul>
  <p>A qualquer imputação dá para somar um <strong>indicador</strong>, uma coluna que diz ao modelo que o valor faltava. Use <code>add_indicator=True</code> no imputador, ou <code>MissingIndicator</code>.</p>
  <p>Um exemplo simulado: um modelo prevê a inadimplência, e faltam 25% das rendas, mais entre quem ganha menos.</p>
  ${figuraImputacoes()}
  <p>Na média de 20 sorteios, a mediana preencheu 0,84 desvio padrão acima do certo. O iterativo baixou esse viés para 0,59, mas não o zerou: a falta depende da própria renda. Mesmo com 65% das rendas apagadas, valeu a pena manter a coluna: a mediana com indicador deu AUC de 0,627, e só o indicador, 0,608.</p>
  <p>O indicador tem má fama na estatística clássica, porque entorta o coeficiente da coluna. Para prever, a história é outra. Estudos com muitas bases de saúde põem entre os melhores a imputação simples com indicador e o boosting com NaN nativo. Com um modelo flexível, basta que a imputação seja a mesma no treino e em produção.</p>

  <h2>Falta ou "não se aplica"?</h2>
  <p>Uma casa não tem condomínio. Um cliente sem cartão não tem limite. Uma máquina que nunca falhou não tem "dias desde a última falha". São faltas <strong>estruturais</strong>: ninguém esqueceu de informar.</p>
  <ul>
    <li>Se o domínio dá o valor, escreva-o: condomínio 0. Com a mediana dos apartamentos, toda casa ganharia um condomínio que não paga. Depois, calcule a mediana só entre quem paga: no projeto, ela é R$ 240, e os zeros das casas a baixam para R$ 170.</li>
    <li>Se não dá, crie um indicador, como "nunca falhou", e preencha com um valor neutro.</li>
  </ul>
  <p>Para descobrir, calcule a taxa de ausentes por tipo. No projeto, o condomínio estava vazio em 100% das casas e em 22% dos outros imóveis. Eram dois problemas na mesma coluna.</p>

  <h2>Ausentes disfarçados, tipos e unidades</h2>
  <p><strong>Sentinelas.</strong> 0, −1, 999, 99999, "N/A", "-", "não informado": tudo isso vira NaN antes de qualquer estatística. Se 2% das áreas são 0, a média cai, e o modelo conhece imóveis de 0 m².</p>
  <p><strong>Números em texto.</strong> A conversão comum não lê "R$ 2.350,00". Tire os símbolos, apague o ponto e troque a vírgula por ponto. Se a coluna não traz símbolos, basta ler o arquivo com <code>decimal=','</code> e <code>thousands='.'</code>.</p>
  <p><strong>Unidades misturadas.</strong> Reais e centavos, °C e °F, uma vírgula esquecida: o erro aparece como um fator, quando se divide o valor pelo típico do seu grupo. No projeto, a razão à mediana do mesmo tipo e número de quartos achou os 72 erros de vírgula, sem alarme falso. A menor razão entre os erros foi 7,8; a maior entre os certos, 1,9. O z-score da coluna inteira, com |z| &gt; 3, achou só 86%. Uma kitnet com a área × 10 parece uma casa grande, e os próprios erros inflam o desvio.</p>
  <p>Em amostras pequenas, o z-score falha de vez. Nenhum ponto passa de |z| = (n − 1) ÷ √n. Com n = 10, o máximo é 9 ÷ 3,16 = 2,85, e a regra |z| &gt; 3 nunca dispara. Use a mediana e o MAD, como em <a href="#/ml/deteccao-anomalias">detecção de anomalias</a>.</p>
  <p>Achou o erro? Corrija, se conhece a causa. Troque por NaN, se o valor é impossível e a causa, desconhecida. Apague a linha só quando nada nela merece confiança.</p>

  <h2>Outliers de verdade</h2>
  <p>Um outlier pode ser um erro, e então se corrige ou se remove. Ou pode ser real e importante: numa base de fraudes, ele é o que você procura. Duas regras o apontam:</p>
  <p class="formula">IQR: abaixo de Q1 − 1,5 × IQR<br>ou acima de Q3 + 1,5 × IQR</p>
  <p class="formula">z-score: |z| &gt; 3<br>z = (x − média) ÷ desvio padrão</p>
  <p>A do IQR é a do boxplot, e resiste melhor aos próprios outliers. Mas marca pontos demais quando a cauda é longa; nesse caso, tire o log antes. Além de remover, dá para limitar os valores com <code>clip</code> (winsorizar) ou trabalhar com o log.</p>

  <h2>Duplicatas disfarçadas</h2>
  <p><code>duplicated()</code> só acha linhas iguais em todas as colunas. No projeto, achou 0. Com os textos normalizados e uma chave sem o id, apareceram as 210 republicações, 7% da base. Se elas ficassem, 8,5% das linhas do teste teriam uma gêmea no treino, e um modelo que decora o treino, como uma random forest, pareceria melhor do que é.</p>
  <ul>
    <li>Normalize os textos antes de comparar.</li>
    <li>Escolha a chave com quem conhece o negócio.</li>
    <li>Remova as cópias antes de separar treino e teste.</li>
    <li>Se uma mesma pessoa tem várias linhas legítimas, separe por grupo, como em <a href="#/ml/validacao-cruzada">validação cruzada</a>.</li>
    <li>Para as quase iguais, meça a semelhança dos textos e confira uma amostra à mão.</li>
  </ul>

  <h2>Antes ou dentro do pipeline?</h2>
  <p>Uma regra evita a maior parte dos vazamentos: o que <strong>aprende</strong> algo dos dados vai dentro do pipeline. Regras fixas podem vir antes da separação.</p>
  ${tabela(
    ['Antes de separar', 'Dentro do pipeline, ajustado só no treino'],
    [
      ['Converter textos em números, datas e unidades', 'A média ou a mediana da imputação'],
      ['Padronizar grafias e sinônimos', 'Imputação por vizinhos ou iterativa'],
      ['Remover duplicatas', 'Limites de corte tirados de quantis'],
      ['Trocar sentinelas e valores impossíveis por NaN', 'Escalas, encodings e seleção de features'],
      ['Preencher o que não se aplica com o valor do domínio', 'Tudo o que usa o y'],
    ],
  )}
  <p>Há casos na fronteira. A mediana do grupo que achou os erros de vírgula foi calculada na base inteira. Aqui não muda nada: os erros têm razão de 7,8 ou mais, e os certos, de 1,9 ou menos. Em produção, ela tem que vir do treino, como faz a função <code>limpar</code> do projeto.</p>

  <h2>O que a limpeza vale no modelo</h2>
  <p>No projeto, um modelo linear (Ridge, no log do aluguel) foi avaliado por validação cruzada em três versões da base: suja, limpa, e limpa com indicador. Para comparar, a figura traz o mesmo modelo nos dados verdadeiros e um boosting que aceita NaN.</p>
  ${figuraModelo()}
  <p>São duas lições. A limpeza vale mais para modelos que usam o tamanho dos números: lineares, k-NN, redes neurais. E o indicador vale quando a falta é informativa. Árvores e boosting olham só a ordem dos valores: um erro grosseiro estraga a previsão daquele anúncio, e quase nada a dos outros.</p>
  <p>Nem toda limpeza aparece nessa conta. Pôr 0 ou a mediana no condomínio das casas dá quase o mesmo erro, nos dois modelos. O que o 0 conserta são as estatísticas da coluna.</p>

  <h2>O portão de qualidade em produção</h2>
  <p>Em produção, os dados mudam. Uma coluna troca de unidade, um campo deixa de ser preenchido, surge uma categoria nova. O modelo não reclama: só erra. Por isso cada lote passa por duas etapas.</p>
  <ol>
    <li><strong>A mesma função de limpeza do treino</strong>, com as medianas e listas guardadas do treino. Duas implementações da mesma limpeza acabam divergindo, e o modelo recebe em produção dados diferentes dos que viu (<em><a href="#/mlops/skew-feature-store/teoria">training-serving skew</a></em>).</li>
    <li><strong>Um portão</strong>, que compara o lote com o treino: colunas e tipos esperados; taxa de ausentes, com uma folga; valores fora da faixa entre os percentis 0,5% e 99,5%; categorias novas.</li>
  </ol>
  <p>No projeto, um lote novo e limpo passou sem alarme. O mesmo lote com o condomínio em centavos, um bairro novo e metade das áreas vazias disparou os três alertas certos. Bibliotecas como <code>pandera</code> e Great Expectations servem para escrever essas regras, que voltam em <a href="#/mlops/testes-ml/teoria">Testes de ML</a>.</p>

  <h2>Seleção e redução de dados</h2>
  <p>Nem toda coluna merece ficar. Retire:</p>
  <ul>
    <li>identificadores: id, CPF, número do pedido;</li>
    <li>colunas constantes, ou quase;</li>
    <li>colunas redundantes, como o preço em duas moedas;</li>
    <li>colunas que vazam: só existem depois do alvo. A data de cancelamento prevê o cancelamento com perfeição no teste, e não serve para nada na vida real.</li>
  </ul>
  <p>As linhas podem ser amostradas, e as dimensões, reduzidas com <a href="#/ml/pca/teoria">PCA</a>.</p>

  <h2>Enriquecimento de dados</h2>
  <p>Enriquecer é trazer informação de outra fonte e juntá-la por uma chave:</p>
  <ul>
    <li>do CEP, a renda média do bairro, no IBGE;</li>
    <li>da data, os feriados, o dia de pagamento, a Black Friday;</li>
    <li>da cidade e da data, o clima do dia;</li>
    <li>do CNPJ, o setor e o porte da empresa.</li>
  </ul>

  <h2>Qual tratamento usar, por perguntas</h2>
  ${tabela(
    ['Pergunta', 'Se sim', 'Se não'],
    [
      [
        'O vazio quer dizer "não se aplica"?',
        'Preencha com o valor do domínio; talvez com um indicador',
        'Siga',
      ],
      [
        'Há ausentes disfarçados ou erros com causa conhecida?',
        'Troque por NaN ou corrija, antes de tudo',
        'Siga',
      ],
      ['Falta a maior parte da coluna?', 'Compare, na validação, com e sem ela', 'Siga'],
      [
        'Quem tem e quem não tem o valor diferem nas outras colunas ou no y?',
        'A falta informa (MAR ou MNAR): indicador e imputação pelas outras colunas, ou boosting com NaN',
        'Deve ser MCAR: basta a mediana, ou apagar poucas linhas',
      ],
      [
        'Alguém vai ler estatísticas dessa coluna?',
        'Não use a coluna imputada. Informe a taxa de ausentes e, se preciso, use imputação múltipla',
        'A imputação simples serve',
      ],
    ],
  )}

  <h2>Quando usar</h2>
  <ul>
    <li>Explore sempre antes: <code>info</code>, <code>describe</code>, <code>isna().sum()</code>, <code>value_counts</code>.</li>
    <li>Use a mediana se há outliers ou cauda longa, e a do grupo se uma categoria explica a coluna.</li>
    <li>Use o indicador sempre que a falta puder dizer algo.</li>
    <li>Remova as duplicatas antes de separar treino e teste.</li>
    <li>Escreva a limpeza numa função só, usada no treino e em produção, com um portão na entrada.</li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Costuma dar os maiores ganhos de desempenho.</li>
        <li>Evita conclusões erradas.</li>
        <li>Com menos colunas inúteis, o modelo fica mais simples e rápido.</li>
        <li>O portão pega cedo os problemas de produção.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Toma tempo e pede conhecimento do negócio.</li>
        <li>Imputar demais inventa informação e encolhe variâncias e correlações.</li>
        <li>Remover outliers reais apaga o que você procurava.</li>
        <li>Há vazamento, se o tratamento usa o teste.</li>
        <li>Os dados não dizem se a falta é MAR ou MNAR.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>As rendas de nove clientes: 2.800, 3.100, 3.600, 3.900, 4.200, 5.100, duas em branco e 95.000.</p>
  <ol>
    <li><strong>O centro.</strong> A média das sete conhecidas é 117.700 ÷ 7 ≈ 16.814, puxada por um cliente só. A mediana é 3.900.</li>
    <li><strong>Os quartis.</strong> Contando do zero, Q1 fica na posição 1,5: entre 3.100 e 3.600, 3.350. Q3 fica na 4,5: entre 4.200 e 5.100, 4.650. O IQR é 1.300.</li>
    <li><strong>Os limites.</strong> 3.350 − 1.950 = 1.400 e 4.650 + 1.950 = 6.600. A renda de 95.000 é um outlier.</li>
    <li><strong>As duas em branco.</strong> Preencher com a mediana, 3.900, é razoável. Com a média, surgiriam dois clientes ricos que não existem.</li>
  </ol>
  ${figuraCaixa()}

  <h2>Como usar no scikit-learn</h2>
  ${codigo(NO_SCIKIT)}
  <p>Na aba do laboratório, o projeto guiado aplica tudo isso a uma base de anúncios de aluguel.</p>

  <h2>Para ir além</h2>
  <ul>
    <li><strong>Mecanismos de ausência:</strong> o artigo de Rubin e os primeiros capítulos do livro de van Buuren.</li>
    <li><strong>Imputação simples e múltipla:</strong> o mesmo livro mostra os vieses da primeira e como a segunda mede a incerteza.</li>
    <li><strong>Ausentes em árvores:</strong> os cortes substitutos (<em>surrogate splits</em>) usam outra coluna quando a do corte falta.</li>
    <li><strong>Ausentes para prever:</strong> os artigos de Perez-Lebel e de Le Morvan.</li>
    <li><strong>A limpeza no fluxo do projeto:</strong> o livro de Kuhn e Johnson.</li>
    <li><strong>Validação em produção:</strong> a documentação do <code>pandera</code> e a do Great Expectations.</li>
  </ul>
`;
