/*
 * Assembles the time series topic into a single `Topico` object and exports it as the default.
 * Theory, exercises, questions and challenges come from their own modules; only the titles, the
 * lab list and the references are written here. The theory is produced when it is read, while the
 * other parts are already in place once the module has loaded.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/series-temporais';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The challenge title states three warm-ups and 8 project steps as plain text. `desafiosLab` joins
 * the warm-ups and then the project, in that order, so adding or removing a challenge means
 * updating the title as well.
 */
const topico: Topico = {
  id: 'series-temporais',
  titulo: 'Séries temporais: previsão e validação no tempo',
  grupo: 'Séries temporais',
  labs: ['serie-vendas'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de previsão de consumo de energia em 8 etapas',
  referencias: [
    {
      titulo: 'Forecasting: Principles and Practice, 3ª edição (livro gratuito): baselines, validação e MASE',
      fonte: 'Hyndman e Athanasopoulos',
      url: 'https://otexts.com/fpp3/',
      idioma: 'en',
    },
    {
      titulo: 'TimeSeriesSplit, com os parâmetros test_size e gap',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/generated/sklearn.model_selection.TimeSeriesSplit.html',
      idioma: 'en',
    },
    {
      titulo: 'Time-related feature engineering: features de calendário na demanda por bicicletas',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/auto_examples/applications/plot_cyclical_feature_engineering.html',
      idioma: 'en',
    },
    {
      titulo: 'Time series / date functionality, no guia do usuário: datas, deslocamentos e reamostragem',
      fonte: 'pandas',
      url: 'https://pandas.pydata.org/docs/user_guide/timeseries.html',
      idioma: 'en',
    },
    {
      titulo: 'Spurious regressions in econometrics (1974)',
      fonte: 'Granger e Newbold, Journal of Econometrics',
      url: 'https://doi.org/10.1016/0304-4076(74)90034-7',
      idioma: 'en',
    },
    {
      titulo: 'The M4 Competition: 100,000 time series and 61 forecasting methods (2020)',
      fonte: 'Makridakis, Spiliotis e Assimakopoulos, International Journal of Forecasting',
      url: 'https://doi.org/10.1016/j.ijforecast.2019.04.014',
      idioma: 'en',
    },
    {
      titulo: 'M5 accuracy competition: Results, findings, and conclusions (2022)',
      fonte: 'Makridakis, Spiliotis e Assimakopoulos, International Journal of Forecasting',
      url: 'https://doi.org/10.1016/j.ijforecast.2021.11.013',
      idioma: 'en',
    },
  ],
  // A getter, so `teoria()` runs on reading the property and not on import. Nothing is cached
  // here: each read calls it again, and copying the object with a spread also triggers the call.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
