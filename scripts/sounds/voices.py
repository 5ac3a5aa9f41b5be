"""The voice of the on-board computer: its lines in content/gathmor/speech, and the sets of them in voices."""

import subprocess
from array import array

from .studio import CONTENT, RAW, sox, write

LANGUAGES = {"English": "en-us", "Russian": "ru"}
RADIO = "gain -6 highpass 200 lowpass 6000 overdrive 10 0 silence 1 0.01 0.2% reverse silence 1 0.01 0.2% reverse pad 0.02 0.05"

# key, priority, least seconds between two plays, tries (of that many requests the first and the last are answered),
# then the text in each language. " / " parts variants.
BATTLE = [
    ("ShotRequired",            0, 60, 4, "Target in sight.", "Цель в прицеле."),
    ("MissedShot",              0, 45, 6, "Miss. / Off target.", "Промах. / Мимо."),
    ("MissedShotMachineGun",    0, 60, 60, "Correct your fire.", "Скорректируйте огонь."),
    ("GoodShot",                1, 25, 4, "Direct hit. / Good shot.", "Прямое попадание. / Точный выстрел."),
    ("GoodShotMachineGun",      1, 30, 12, "On target.", "Есть попадание."),
    ("ShellHit",                1, 25, 3, "We are hit. / Taking damage.", "В нас попали. / Получаем повреждения."),
    ("PickedUpBonusArmor",      2, 0, 1, "Armor repaired.", "Броня восстановлена."),
    ("PickedUpBonusDamage",     2, 0, 1, "Damage increased.", "Урон увеличен."),
    ("PickedUpBonusROF",        2, 0, 1, "Rate of fire increased.", "Темп огня повышен."),
    ("PickedUpBonusFuel",       2, 0, 1, "Fuel collected.", "Получено топливо."),
    ("PickedUpBonusGold",       2, 0, 1, "Gold collected.", "Получено золото."),
    ("PickedUpBonusSilver",     2, 0, 1, "Silver collected.", "Получено серебро."),
    ("PickedUpBonusExperience", 2, 0, 1, "Experience gained.", "Получен опыт."),
    ("ChatMyAttack",            2, 0, 1, "Attack!", "В атаку!"),
    ("ChatMyAffirmative",       2, 0, 1, "Affirmative.", "Так точно."),
    ("ChatMyHelpMe",            2, 0, 1, "I need help!", "Нужна помощь!"),
    ("ChatMyNotInterfere",      2, 0, 1, "Out of my way!", "Не мешай!"),
    ("ChatMyNegative",          2, 0, 1, "Negative.", "Никак нет."),
    ("ChatMyThanks",            2, 0, 1, "Thanks.", "Спасибо."),
    ("ChatOthersAttack",        2, 0, 1, "Ally attacks.", "Союзник атакует."),
    ("ChatOthersAffirmative",   2, 0, 1, "Ally confirms.", "Союзник согласен."),
    ("ChatOthersHelpMe",        2, 0, 1, "Ally needs help.", "Союзнику нужна помощь."),
    ("ChatOthersNotInterfere",  2, 0, 1, "Make way for your ally.", "Пропустите союзника."),
    ("ChatOthersNegative",      2, 0, 1, "Ally declines.", "Союзник отказался."),
    ("ChatOthersThanks",        2, 0, 1, "Ally thanks you.", "Союзник благодарит."),
    ("WeaponOverheated",        3, 20, 1, "Weapon overheated.", "Перегрев орудия."),
    ("SACLOSLaunchRequired",    3, 15, 1, "Missile locked.", "Ракета наведена."),
    ("QuestCompleted",          3, 0, 1, "Task complete.", "Задание выполнено."),
    ("EnemyKilled",             4, 0, 1, "Target destroyed. / Enemy down.", "Цель уничтожена. / Противник повержен."),
    ("MissileThreat",           5, 0, 1, "Missile incoming.", "Ракетная угроза."),
    ("IRCMLaunchRequired",      5, 0, 1, "Launch flares.", "Выпустите ловушки."),
    ("MyTankDestroyed",         6, 0, 1, "Robot destroyed. / All systems down.", "Робот уничтожен. / Отказ всех систем."),
    ("Crashing",                6, 0, 1, "We are going down.", "Мы падаем."),
    ("BattleEndTimeouted",      7, 0, 1, "Time is up.", "Время вышло."),
]

# A lesson is cut short by nothing.
LESSONS = [(key, 8, 0, 1, *texts) for key, *texts in [
    ("GreetingsComander",              "Welcome to training, pilot.", "Добро пожаловать на полигон, пилот."),
    ("TankMoveLessonJoystick",         "Use the stick to move.", "Двигайтесь с помощью джойстика."),
    ("TankMoveLessonButtons",          "Use the keys to move.", "Двигайтесь с помощью клавиш."),
    ("TurretLessonTouch",              "Swipe to aim.", "Проведите по экрану, чтобы прицелиться."),
    ("TurretLessonButtons",            "Turn your guns to the target.", "Наведите орудия на цель."),
    ("FireLessonJoystick",             "Tap the button to fire.", "Коснитесь кнопки, чтобы выстрелить."),
    ("FireLessonButtons",              "Press the fire key.", "Нажмите клавишу огня."),
    ("BonusPickUpLesson",              "Pick up the bonus.", "Подберите бонус."),
    ("KillEnemiesLesson",              "Destroy all enemies.", "Уничтожьте всех противников."),
    ("TanksAndFlightHealthbarLesson",  "Keep an eye on your armor.", "Следите за бронёй."),
    ("HelicopterHealthbarLesson",      "Keep an eye on your hull.", "Следите за корпусом."),
    ("HelicopterMoveLessonJoystick",   "Use the stick to fly.", "Летите с помощью джойстика."),
    ("HelicopterMoveLessonButtons",    "Use the keys to fly.", "Летите с помощью клавиш."),
    ("HelicopterUpDownLessonJoystick", "Climb with the stick.", "Наберите высоту джойстиком."),
    ("HelicopterUpDownLessonButtons",  "Climb with the keys.", "Наберите высоту клавишами."),
    ("UsingDefenceLessonJoystick",     "Tap to launch flares.", "Коснитесь кнопки ловушек."),
    ("UsingDefenceLessonButtons",      "Press the flare key.", "Нажмите клавишу ловушек."),
    ("FlightMoveLessonJoystick",       "Steer with the stick.", "Управляйте джойстиком."),
    ("FlightMoveLessonButtons",        "Steer with the keys.", "Управляйте клавишами."),
    ("ThrottleLessonTouch",            "Slide the throttle.", "Сдвиньте рычаг тяги."),
    ("ThrottleLessonButtons",          "Press the throttle key.", "Нажмите клавишу тяги."),
    ("AircraftMissileLessonTouch",     "Tap to launch a missile.", "Коснитесь кнопки ракеты."),
    ("AircraftMissileLessonButtons",   "Press the missile key.", "Нажмите клавишу ракеты."),
]]

HANGAR = [
    ("MapSelection",         1, 30, 1, "Choose a battlefield.", "Выберите поле боя."),
    ("VehicleShopEnter",     1, 30, 1, "Choose a robot.", "Выберите робота."),
    ("ModuleShopEnter",      1, 30, 1, "Upgrade your robot.", "Улучшите своего робота."),
    ("PatternShopEnter",     1, 30, 1, "Choose a camouflage.", "Выберите камуфляж."),
    ("DecalShopEnter",       1, 30, 1, "Choose an energy block.", "Выберите энергоблок."),
    ("OffersEnter",          1, 30, 1, "Special offers.", "Особые предложения."),
    ("CurrentQuests",        1, 30, 1, "Your current tasks.", "Ваши задания."),
    ("ChatEnter",            1, 30, 1, "Channel open.", "Канал связи открыт."),
    ("LeaderBoardWindow",    1, 30, 1, "The best pilots.", "Лучшие пилоты."),
    ("LeaderBoardWindowVIP", 1, 30, 1, "The elite pilots.", "Элитные пилоты."),
    ("AfterBattleStatistic", 1, 0, 1, "Battle report.", "Итоги боя."),
    ("RateGameRequired",     1, 0, 1, "Please rate the game.", "Пожалуйста, оцените игру."),
    ("VehicleInstall",       2, 0, 1, "Robot ready.", "Робот готов."),
    ("ModuleDelivered",      2, 0, 1, "Module installed.", "Модуль установлен."),
    ("PatternConsumed",      2, 0, 1, "The camouflage has worn off.", "Камуфляж износился."),
    ("DecalConsumed",        2, 0, 1, "The energy block is spent.", "Энергоблок разряжен."),
    ("NotEnoughFuel",        3, 0, 1, "Not enough fuel.", "Недостаточно топлива."),
    ("NotEnoughMoney",       3, 0, 1, "Not enough funds.", "Недостаточно средств."),
    ("UpdateGameRequired",   3, 0, 1, "An update is required.", "Требуется обновление."),
    ("EnterNameLesson",      4, 0, 1, "Enter your name, pilot.", "Введите своё имя, пилот."),
    ("GoToBattleLesson",     4, 0, 1, "Time to go into battle.", "Пора в бой."),
    ("VehicleUpgradeLesson", 4, 0, 1, "Your robot can be upgraded.", "Вашего робота можно улучшить."),
    ("BuyCamouflageLesson",  4, 0, 1, "Get a camouflage for your robot.", "Купите камуфляж для робота."),
    ("BuyNewVehicleLesson",  4, 0, 1, "A new robot is available.", "Доступен новый робот."),
    ("FirstAwardLesson",     4, 0, 1, "Take your first reward.", "Заберите первую награду."),
]

SETS = {"Hangar": HANGAR, "Battle": BATTLE, "BattleTutorial": BATTLE + LESSONS}


def variants(key, texts, language):
    """(file, text) for each."""
    spoken = texts[list(LANGUAGES).index(language)].split(" / ")
    return [(f"speech/{language.lower()}/{key}{n if len(spoken) > 1 else ''}", text) for n, text in enumerate(spoken, 1)]


def speak(text, language):
    command = ["espeak-ng", "-v", LANGUAGES[language], "-s", "140", "-p", "25", "--stdout", text]
    wav = subprocess.run(command, stdout=subprocess.PIPE, check=True).stdout
    return array("f", sox(f"-t wav - {RAW} - {RADIO}".split(), wav))


def write_set(scene, lines, language):
    rows = ""
    for key, priority, interval, tries, *texts in lines:
        files = ", ".join(f'"{file}"' for file, _ in variants(key, texts, language))
        limits = (f', "intervalLimitSeconds": {interval}' if interval else "") + (f', "triesLimit": {tries}' if tries > 1 else "")
        rows += f'    {{ "eventKey": "{key}", "variantSounds": [{files}], "priority": {priority}{limits} }},\n'
    (CONTENT / "voices" / f"VoiceManager{scene}ZGM_{language}.json").write_text(
        "// What the on-board computer says. Written by scripts/make_sounds.py: change scripts/sounds/voices.py.\n"
        f'{{\n  "VoiceManager": {{ "locales": [{{ "language": "{language}", "clips": [\n{rows}  ] }}] }},\n}}\n'
    )


def make():
    (CONTENT / "voices").mkdir(exist_ok=True)
    for language in LANGUAGES:
        for key, _, _, _, *texts in BATTLE + LESSONS + HANGAR:
            for file, text in variants(key, texts, language):
                write(file, speak(text, language), -3, rate=22050, quality=0)
        for scene, lines in SETS.items():
            write_set(scene, lines, language)
