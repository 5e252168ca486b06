// Protocol types that the battle and everything above it use by their plain names.
// Messages that share a name with a record are not among them.
global using BattleParticipantInfo = Gloamcraft.Protocol.BattleParticipantInfo;
global using BattleType = Gloamcraft.Protocol.BattleType;
global using BotDifficulty = Gloamcraft.Protocol.BotDifficulty;
global using CardRarity = Gloamcraft.Protocol.CardRarity;
global using ChestType = Gloamcraft.Protocol.ChestType;
global using CreepOwner = Gloamcraft.Protocol.CreepOwner;
global using CurrencyType = Gloamcraft.Protocol.CurrencyType;
global using Emote = Gloamcraft.Protocol.Emote;
global using Interaction = Gloamcraft.Protocol.Interaction;
global using MetaDeckType = Gloamcraft.Protocol.MetaDeckType;
global using RemoteAction = Gloamcraft.Protocol.RemoteAction;
global using RemoteTick = Gloamcraft.Protocol.RemoteTick;
global using UpgradeCurrencyClass = Gloamcraft.Protocol.UpgradeCurrencyClass;
global using UpgradeCurrencyTier = Gloamcraft.Protocol.UpgradeCurrencyTier;
global using WizardType = Gloamcraft.Protocol.WizardType;
